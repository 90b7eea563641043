import { createHash, randomUUID } from 'node:crypto'
import { existsSync, readdirSync, rmSync } from 'node:fs'
import { copyFile, mkdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import type { App } from '@supabase/lite'

type StorageAdapter = NonNullable<App['_storageAdapter']>

const contentTypes: Record<string, string> = { '.png': 'image/png', '.jpg': 'image/jpeg' }

/** Keeps uploaded files in one folder. Encoded names contain no slash, so none of them leads out of it. */
export function createFileStore(folder: string): StorageAdapter {
  const fileOf = (bucket: string, key: string) => join(folder, encodeURIComponent(`${bucket}/${key}`))

  // Uploads that were cut off when the sandbox was killed. The names of whole files have an encoded slash.
  for (const name of existsSync(folder) ? readdirSync(folder) : []) {
    if (!name.includes('%2F')) rmSync(join(folder, name))
  }

  async function describe(bucket: string, key: string) {
    const file = fileOf(bucket, key)
    const { size, mtime } = await stat(file)
    return {
      size,
      contentLength: size,
      lastModified: mtime,
      mimetype: contentTypes[extname(key)] ?? 'application/octet-stream',
      cacheControl: 'public, max-age=3600',
      eTag: `"${createHash('sha256').update(`${file}${mtime.getTime()}`).digest('hex').slice(0, 32)}"`,
    }
  }

  return {
    driver: folder,
    async getObject(bucket, key) {
      return {
        httpStatusCode: 200,
        metadata: await describe(bucket, key),
        body: await readFile(fileOf(bucket, key)),
      }
    },
    async uploadObject(bucket, key, _version, body) {
      await mkdir(folder, { recursive: true })
      const bytes = await new Response(body as BodyInit).arrayBuffer()
      // If the sandbox is ended here, the earlier file is still whole.
      const unfinished = join(folder, randomUUID())
      await writeFile(unfinished, Buffer.from(bytes))
      await rename(unfinished, fileOf(bucket, key))
      return describe(bucket, key)
    },
    async deleteObject(bucket, key) {
      await rm(fileOf(bucket, key), { force: true })
    },
    async deleteObjects(bucket, keys) {
      await Promise.all(keys.map(key => rm(fileOf(bucket, key), { force: true })))
    },
    async copyObject(sourceBucket, source, _version, bucket, key) {
      await copyFile(fileOf(sourceBucket, source), fileOf(bucket, key))
      return describe(bucket, key)
    },
    headObject: (bucket, key) => describe(bucket, key),
    privateAssetUrl: async (bucket, key) => fileOf(bucket, key),
  }
}
