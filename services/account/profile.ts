import { operationsOf, withReason } from '../backend/operation'
import { supabase } from '../backend/supabase'
import { upload } from '../backend/upload'
import { changeUser } from './account'

const operation = operationsOf('supabaseProvider')

/**
 * Uploads her picture, saves its address in her row and returns it. If this fails with the reason "pictureNotShown",
 * the picture is uploaded, but her profile still shows the one before.
 */
export const uploadAvatar = (
  userId: string,
  filePath: string,
  fileData: ArrayBuffer | Blob,
  contentType: string,
) =>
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
