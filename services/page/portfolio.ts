import { operationsOf } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import { upload } from '../backend/upload'

const operation = operationsOf('supabaseProvider')

export type PortfolioImage = Pick<
  Row<'portfolio_images'>,
  'id' | 'image_url' | 'service_id' | 'link_id' | 'caption' | 'custom_link_url' | 'created_at'
>

/** The same for her alone, with the key of the draft that it was saved from. */
export type OwnImage = PortfolioImage & Pick<Row<'portfolio_images'>, 'draft_key'>

/** What she can say about a photo. */
export type ImageTags = Pick<PortfolioImage, 'service_id' | 'link_id' | 'caption' | 'custom_link_url'>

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
