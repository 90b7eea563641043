import { operationsOf, withReason } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import { changeUser } from './account'

const operation = operationsOf('supabaseProvider')

export type PortfolioImage = Pick<
  Row<'portfolio_images'>,
  'id' | 'image_url' | 'service_id' | 'link_id' | 'caption' | 'custom_link_url' | 'created_at'
>

/** The same for her alone, with the key of the draft that it was saved from. */
export type OwnImage = PortfolioImage & Pick<Row<'portfolio_images'>, 'draft_key'>

/** What she can say about a photo. */
export type ImageTags = Pick<PortfolioImage, 'service_id' | 'link_id' | 'caption' | 'custom_link_url'>

type File = ArrayBuffer | Blob

/** Uploads an image, replacing any older one at the same path, and returns its public address. */
async function upload(
  bucket: 'avatars' | 'portfolios',
  filePath: string,
  fileData: File,
  contentType: string,
): Promise<string> {
  const files = supabase.storage.from(bucket)
  const { error } = await files.upload(filePath, fileData, {
    upsert: true,
    contentType,
    cacheControl: '3600',
  })
  if (error) throw error
  return files.getPublicUrl(filePath).data.publicUrl
}

/**
 * Uploads her picture, saves its address in her row and returns it. If this fails with the reason "pictureNotShown",
 * the picture is uploaded, but her profile still shows the one before.
 */
export const uploadAvatar = (userId: string, filePath: string, fileData: File, contentType: string) =>
  operation('uploadAvatar', { userId, contentType }, async () => {
    const publicUrl = await upload('avatars', filePath, fileData, contentType)
    await changeUser(userId, { avatar_url: publicUrl }).catch(error => {
      throw withReason(error, 'pictureNotShown')
    })
    return publicUrl
  })

/** Whether she can have this username. Her current one counts as available. */
export const isUsernameAvailable = (username: string): Promise<boolean> =>
  operation('isUsernameAvailable', {}, async () => {
    const { data } = await supabase.rpc('is_username_available', { p_username: username }).throwOnError()
    return data
  })

/** The title under her name. Null if she has none. */
export const fetchJobTitle = (userId: string): Promise<string | null> =>
  operation('fetchJobTitle', { userId }, async () => {
    const { data } = await supabase
      .from('professionals')
      .select('job_title')
      .eq('user_id', userId)
      .maybeSingle()
      .throwOnError()
    return data?.job_title ?? null
  })

export const saveJobTitle = (userId: string, job_title: string): Promise<string | null> =>
  operation('saveJobTitle', { userId }, async () => {
    const { data } = await supabase
      .from('professionals')
      .upsert({ user_id: userId, job_title }, { onConflict: 'user_id' })
      .select('job_title')
      .single()
      .throwOnError()
    return data.job_title
  })

const imageColumns = 'id, image_url, service_id, link_id, caption, custom_link_url, created_at, draft_key'

/** Her photos, the newest first. */
export const fetchPortfolioImages = (userId: string): Promise<OwnImage[]> =>
  operation('fetchPortfolioImages', { userId }, async () => {
    const { data } = await supabase
      .from('portfolio_images')
      .select(imageColumns)
      .eq('user_id', userId)
      .order('created_at', { ascending: false })
      .throwOnError()
    return data.filter(({ image_url }) => image_url.trim() !== '')
  })

/** Stores a photo in her folder and returns its public address. */
export const uploadPortfolioImage = (userId: string, fileName: string, jpeg: ArrayBuffer): Promise<string> =>
  operation('uploadPortfolioImage', { userId, fileName }, () =>
    upload('portfolios', `${userId}/${fileName}`, jpeg, 'image/jpeg'),
  )

/** Deletes stored photos. It is fine if some of them no longer exist. */
export const deletePortfolioFiles = (userId: string, fileNames: string[]): Promise<void> =>
  operation('deletePortfolioFiles', { userId, count: fileNames.length }, async () => {
    if (fileNames.length === 0) return
    const paths = fileNames.map(name => `${userId}/${name}`)
    const { error } = await supabase.storage.from('portfolios').remove(paths)
    if (error) throw error
  })

/** Adds uploaded photos to her page. Calling it again with the same keys changes them instead of adding others. */
export const savePortfolioImages = (
  userId: string,
  images: { image_url: string; draft_key: string; created_at: string }[],
  tags: ImageTags,
): Promise<OwnImage[]> =>
  operation('savePortfolioImages', { userId, count: images.length }, async () => {
    const { data } = await supabase
      .from('portfolio_images')
      .upsert(
        images.map(image => ({ ...image, ...tags, user_id: userId })),
        { onConflict: 'user_id,draft_key' },
      )
      .select(imageColumns)
      .throwOnError()
    return data
  })

/** Tags that aren't given stay as they are. */
export const changePortfolioImage = (
  userId: string,
  imageId: number,
  changes: Partial<ImageTags>,
): Promise<OwnImage> =>
  operation('changePortfolioImage', { userId, imageId }, async () => {
    const { data } = await supabase
      .from('portfolio_images')
      .update(changes)
      .eq('id', imageId)
      .eq('user_id', userId)
      .select(imageColumns)
      .single()
      .throwOnError()
    return data
  })

/** Takes photos off her page, but first deletes their files. If that fails, she can try again. */
export const deletePortfolioImages = (
  userId: string,
  images: Pick<PortfolioImage, 'id' | 'image_url'>[],
): Promise<void> =>
  operation('deletePortfolioImages', { userId, count: images.length }, async () => {
    await deletePortfolioFiles(userId, images.map(fileNameOf).filter(Boolean))
    await supabase
      .from('portfolio_images')
      .delete()
      .eq('user_id', userId)
      .in(
        'id',
        images.map(({ id }) => id),
      )
      .throwOnError()
  })

/** The last part of a photo's address. */
export const fileNameOf = ({ image_url }: Pick<PortfolioImage, 'image_url'>): string =>
  image_url.slice(image_url.lastIndexOf('/') + 1)
