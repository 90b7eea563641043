import { operationsOf, withReason } from '../backend/operation'
import { type Row, supabase } from '../backend/supabase'
import { changeUser } from './account'

const operation = operationsOf('supabaseProvider')

export type PortfolioImage = Pick<
  Row<'portfolio_images'>,
  'id' | 'image_url' | 'service_id' | 'link_id' | 'caption' | 'custom_link_url' | 'created_at'
>

export type ImageTags = { linkId?: number; caption?: string; customLinkUrl?: string }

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

/** Her photos, the newest first. */
export const fetchPortfolioImages = (userId: string): Promise<PortfolioImage[]> =>
  operation('fetchPortfolioImages', { userId }, async () => {
    const { data } = await supabase
      .from('portfolio_images')
      .select('id, image_url, service_id, link_id, caption, custom_link_url, created_at')
      .eq('user_id', userId)
      .order('created_at', { ascending: false })
      .throwOnError()
    return data.filter(({ image_url }) => image_url.trim() !== '')
  })

/** Removes an image from her portfolio. The uploaded file stays. */
export const deletePortfolioImage = (userId: string, imageUrl: string) =>
  operation('deletePortfolioImage', { userId }, async () => {
    await supabase
      .from('portfolio_images')
      .delete()
      .eq('user_id', userId)
      .eq('image_url', imageUrl)
      .throwOnError()
  })

export const uploadPortfolioImage = (userId: string, filePath: string, fileData: File, contentType: string) =>
  operation('uploadPortfolioImage', { userId, contentType }, () =>
    upload('portfolios', filePath, fileData, contentType),
  )

export const savePortfolioImage = (
  userId: string,
  imageUrl: string,
  serviceId?: number,
  { linkId, caption, customLinkUrl }: ImageTags = {},
) =>
  operation('savePortfolioImage', { userId, serviceId, linkId }, async () => {
    await supabase
      .from('portfolio_images')
      .insert({
        user_id: userId,
        image_url: imageUrl,
        service_id: serviceId,
        link_id: linkId,
        caption,
        custom_link_url: customLinkUrl,
      })
      .throwOnError()
  })
