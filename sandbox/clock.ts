import { describeError } from './describe-error'

export type Clock = ReturnType<typeof createClock>

type Job = () => Promise<void>

/** The sandbox's own time. Tests move it forward, so that nobody has to wait for a code to expire. */
export function createClock() {
  let aheadMs = 0
  const jobs: Job[] = []
  let last: Promise<void> = Promise.resolve()
  const runAll = async () => {
    for (const job of jobs) await job()
  }
  /** Rounds run one after the other, so that nothing is done twice. */
  const runJobs = () => (last = last.then(runAll, runAll))
  const timer = setInterval(() => {
    runJobs().catch(error => console.error(describeError(error)))
  }, 60_000)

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
