import { execFileSync } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

/** Where the sandbox keeps everything: database, uploaded files, keys. */
export const dataFolder = resolve(process.env.SANDBOX_DATA || '.sandbox/data')

function startOf(processId: string): string | undefined {
  if (process.platform !== 'linux') {
    return execFileSync('ps', ['-o', 'lstart=', '-p', processId], { encoding: 'utf8', stdio: 'pipe' }).trim()
  }
  // The second field is a name in brackets, which may hold spaces.
  const fields = readFileSync(`/proc/${processId}/stat`, 'utf8').split(') ').at(-1)?.split(' ')
  // A process that has been killed stays in the list until its parent asks for it.
  return fields?.[0] === 'Z' ? undefined : fields?.[19]
}

/** Identifies a running process by its id and start time, because ids are used again sooner or later. */
export function markOf(processId: string): string | undefined {
  try {
    const start = startOf(processId)
    return start && `${processId} ${start}`
  } catch {
    return undefined
  }
}

/**
 * Claims a data folder for this process and returns a function that gives it up again. Two servers working on the
 * same database files would destroy them.
 */
export function claimFolder(folder: string): () => void {
  const file = join(folder, 'process-id')
  const mark = markOf(String(process.pid)) ?? ''
  const found = existsSync(file) ? readFileSync(file, 'utf8') : ''
  const [owner = ''] = found.split(' ')
  if (found !== mark && found === markOf(owner)) {
    throw new Error(
      `The data folder ${folder} is in use by process ${owner}: stop it, or name another one in SANDBOX_DATA.`,
    )
  }
  mkdirSync(folder, { recursive: true })
  writeFileSync(file, mark)
  return () => rmSync(file, { force: true })
}
