import { queryOptions, useQuery } from '@tanstack/react-query'
import { fetchAhead } from '@/platform/photo-size/fetch-ahead'
import {
  changePortfolioImage,
  deletePortfolioFiles,
  deletePortfolioImages,
  fetchPortfolioImages,
  fileNameOf,
  type ImageTags,
  type OwnImage,
  savePortfolioImages,
  uploadPortfolioImage,
} from '@/services/page/portfolio'
import type { Outcome } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'
import { useRefreshOnReturn } from '../use-refresh-on-return'
import { useChange, useWithChanges } from './changes'
import { keepSaved } from './keep-saved'
import { queryClient } from './query-client'
import { useUserId } from './user'

export const portfolioQuery = (userId: string) =>
  queryOptions({
    queryKey: ['portfolioImages', userId],
    async queryFn() {
      const images = await fetchPortfolioImages(userId)
      // The first ones are there when she scrolls to them.
      fetchAhead(images.slice(0, 12))
      return images
    },
  })

/** Shows saved photos among the others, the newest first. */
function keepPhotos(userId: string, saving: Promise<OwnImage[]>): Promise<void> {
  const query = portfolioQuery(userId)
  return keepSaved(
    query,
    saving.then(saved =>
      queryClient
        .getQueryData(query.queryKey)
        ?.filter(photo => !saved.some(({ id }) => id === photo.id))
        .concat(saved)
        .sort((one, other) => Date.parse(other.created_at) - Date.parse(one.created_at)),
    ),
  )
}

/**
 * Adds uploaded photos in front of the others, the last one first, even if her clock is slow. Trying again with the same
 * keys doesn't add them twice.
 */
export async function addPhotos(
  userId: string,
  photos: { image_url: string; draft_key: string }[],
  tags: ImageTags,
): Promise<void> {
  const others = await queryClient.ensureQueryData(portfolioQuery(userId))
  const first = Math.max(Date.now(), ...others.map(({ created_at }) => Date.parse(created_at) + 1))
  const dated = photos.map((photo, place) => ({
    ...photo,
    created_at: new Date(first + place).toISOString(),
  }))
  return keepPhotos(userId, savePortfolioImages(userId, dated, tags))
}

export const changePhoto = (userId: string, photoId: number, changes: Partial<ImageTags>): Promise<void> =>
  keepPhotos(
    userId,
    changePortfolioImage(userId, photoId, changes).then(photo => [photo]),
  )

/** Her photos, without those that are being deleted. */
export function usePhotos() {
  const query = portfolioQuery(useUserId())
  useRefreshOnReturn(query.queryKey)
  const { data, error, refetch } = useQuery(query)
  return { photos: useWithChanges<OwnImage[]>(query.queryKey, data), error, refetch }
}

/** Returns a function that deletes photos. `failure` is the message if that fails. */
export function usePhotoRemoval(): (photos: OwnImage[], failure: string) => Promise<Outcome> {
  const userId = useUserId()
  const query = portfolioQuery(userId)
  const change = useChange<OwnImage[]>({
    queryKey: query.queryKey,
    read: () => queryClient.ensureQueryData(query),
    onSaved: () => void queryClient.invalidateQueries(query),
  })
  return (removed, failure) =>
    change({
      apply: photos => photos.filter(({ id }) => !removed.some(photo => photo.id === id)),
      save: () => deletePortfolioImages(userId, removed),
      failure: error => whyNot(error, failure),
    })
}

const newFileName = () => `${Date.now()}-${Math.random().toString(36).slice(2, 8)}.jpg`

/**
 * Stores photos one after the other and returns their addresses. If one of them fails, or if she gives up meanwhile, none
 * of them stays.
 */
export async function uploadPhotos(
  userId: string,
  photos: (() => Promise<ArrayBuffer>)[],
  isGivenUp: () => boolean,
): Promise<string[]> {
  const fileNames: string[] = []
  const addresses: string[] = []
  try {
    for (const readJpeg of photos) {
      const jpeg = await readJpeg()
      const fileName = newFileName()
      fileNames.push(fileName)
      addresses.push(await uploadPortfolioImage(userId, fileName, jpeg))
      if (isGivenUp()) throw new Error('She has given up the upload')
    }
  } catch (error) {
    // The last file may be there although the answer was lost.
    await dropFiles(userId, fileNames)
    throw error
  }
  return addresses
}

/** Deletes uploaded photos that she doesn't want to add after all. */
export const dropUploads = (userId: string, photos: { image_url: string }[]): Promise<void> =>
  dropFiles(userId, photos.map(fileNameOf))

/** Nobody knows these files, so nothing is lost if one of them stays. */
const dropFiles = (userId: string, fileNames: string[]) =>
  deletePortfolioFiles(userId, fileNames).catch(() => undefined)
