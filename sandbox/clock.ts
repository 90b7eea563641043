import { describeError } from './describe-error'

export type Clock = ReturnType<typeof createClock>

type Job = () => Promise<void>

/** Does something for one entry after the other. One that fails is logged and doesn't hold up the rest. */
export async function doEach<Entry>(entries: Entry[], act: (entry: Entry) => Promise<void>) {
  for (const entry of entries) {
    await act(entry).catch(error => console.error(describeError(error)))
  }
}

/** The sandbox's own time. Tests move it forward, so that nobody has to wait for a code to expire. */
export function createClock() {
  let aheadMs = 0
  const jobs: Job[] = []
  let last: Promise<void> = Promise.resolve()
  /** Rounds run one after the other, so that nothing is done twice. */
  const runJobs = () => (last = last.then(() => doEach(jobs, job => job())))
  const timer = setInterval(runJobs, 60_000)

  return {
    now: () => new Date(Date.now() + aheadMs),
    /** Runs a job every minute, and whenever the time is moved forward. The job itself checks what is due. */
    everyMinute(job: Job) {
      jobs.push(job)
    },
    async advance(minutes: number) {
      // Whatever is due already is done before the time jumps.
      await runJobs()
      aheadMs += minutes * 60_000
      await runJobs()
    },
    reset() {
      aheadMs = 0
    },
    stop: () => clearInterval(timer),
  }
}
