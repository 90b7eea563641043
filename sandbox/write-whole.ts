import { existsSync } from 'node:fs'
import { mkdir, mkdtemp, rename, rm } from 'node:fs/promises'
import { dirname } from 'node:path'

/**
 * Writes a folder that appears only when it is complete, even if this process is stopped half-way or another one
 * writes the same folder at the same time.
 */
export async function writeWhole(
  folder: string,
  write: (unfinished: string) => void | Promise<void>,
): Promise<void> {
  await mkdir(dirname(folder), { recursive: true })
  const unfinished = await mkdtemp(`${folder}-`)
  let isWhole = false
  try {
    await write(unfinished)
    isWhole = true
    await rename(unfinished, folder)
  } catch (error) {
    await rm(unfinished, { recursive: true })
    // Only the other process may have been faster.
    if (!isWhole || !existsSync(folder)) throw error
  }
}
