import { execFileSync } from 'node:child_process'
import { linkSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'

/** Where the sandbox keeps everything: database, uploaded files, keys. */
export const dataFolder = resolve(process.env.SANDBOX_DATA || '.sandbox/data')

const ask = (program: string, ...words: string[]) =>
  execFileSync(program, words, { encoding: 'utf8', stdio: 'pipe' }).trim()

function startOf(processId: string): string | undefined {
  if (process.platform === 'win32') {
    const command = `(Get-Process -Id ${Number(processId)}).StartTime.ToFileTimeUtc()`
    return ask('powershell', '-NoProfile', '-Command', command)
  }
  if (process.platform !== 'linux') return ask('ps', '-o', 'lstart=', '-p', processId)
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

const fileAt = (folder: string, place: number) => join(folder, `process-id${place || ''}`)

/** Where marks stand in the queue for a folder. */
const placesIn = (folder: string): number[] =>
  readdirSync(folder).flatMap(name => /^process-id(\d*)$/.exec(name)?.slice(1).map(Number) ?? [])

const isError = (error: unknown, code: string) => (error as NodeJS.ErrnoException).code === code

/** Puts a mark behind all others and returns its place. */
function queueUp(folder: string, mark: string): number {
  // A new file is empty at first, and its owner would pass for dead. A link has its content from the start, and never
  // takes the place of another one.
  const draft = join(folder, `draft-${process.pid}`)
  writeFileSync(draft, mark)
  try {
    for (let place = Math.max(-1, ...placesIn(folder)) + 1; ; place++) {
      try {
        linkSync(draft, fileAt(folder, place))
        return place
      } catch (error) {
        if (!isError(error, 'EEXIST')) throw error
      }
    }
  } finally {
    rmSync(draft)
  }
}

/** Empty if the mark has just been taken away. */
function readMark(file: string): string {
  try {
    return readFileSync(file, 'utf8')
  } catch (error) {
    if (!isError(error, 'ENOENT')) throw error
    return ''
  }
}

/**
 * Claims a data folder for this process and returns a function that gives it up again. Two servers working on the
 * same database files would destroy them. If several start at the same moment, the first in the queue gets the folder.
 */
export function claimFolder(folder: string): () => void {
  mkdirSync(folder, { recursive: true })
  const mark = markOf(String(process.pid)) ?? ''
  const place = queueUp(folder, mark)
  const leave = () => rmSync(fileAt(folder, place), { force: true })
  for (const earlier of placesIn(folder).filter(one => one < place)) {
    const file = fileAt(folder, earlier)
    const found = readMark(file)
    const [owner = ''] = found.split(' ')
    if (found !== mark && found === markOf(owner)) {
      leave()
      throw new Error(
        `The data folder ${folder} is in use by process ${owner}: stop it, or name another one in SANDBOX_DATA.`,
      )
    }
    rmSync(file, { force: true })
  }
  return leave
}
