import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

/** Where the sandbox keeps everything: database, uploaded files, keys. */
export const dataFolder = resolve(process.env.SANDBOX_DATA || '.sandbox/data')

function isRunning(processId: number) {
  try {
    return process.kill(processId, 0)
  } catch {
    return false
  }
}

/**
 * Takes a data folder for this process and gives back how to leave it:
 * two servers over the same database files would destroy them.
 */
export function claimFolder(folder: string): () => void {
  const mark = join(folder, 'process-id')
  const owner = existsSync(mark) ? Number(readFileSync(mark, 'utf8')) : process.pid
  if (owner !== process.pid && isRunning(owner)) {
    throw new Error(
      `The data folder ${folder} is in use by process ${owner}: stop it, or name another one in SANDBOX_DATA.`,
    )
  }
  mkdirSync(folder, { recursive: true })
  writeFileSync(mark, String(process.pid))
  return () => rmSync(mark, { force: true })
}
