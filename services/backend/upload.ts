import { supabase } from './supabase'

/** Uploads an image, replacing any older one at the same path, and returns its public address. */
export async function upload(
  bucket: 'avatars' | 'portfolios',
  filePath: string,
  fileData: ArrayBuffer | Blob,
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
