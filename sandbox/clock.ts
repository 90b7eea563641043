import { describeError } from './describe-error'

export type Clock = ReturnType<typeof createClock>

type Job = () => Promise<void>

/** The sandbox's own time. A test moves it on, so that nobody waits until a code has run out. */
export function createClock() {
  let aheadMs = 0
  const jobs: Job[] = []
  let last: Promise<void> = Promise.resolve()
  const runAll = async () => {
    for (const job of jobs) await job()
  }
  /** One round after the other: what is due is done once. */
  const runJobs = () => (last = last.then(runAll, runAll))
  const timer = setInterval(() => {
    runJobs().catch(error => console.error(describeError(error)))
  }, 60_000)

  return {
    now: () => new Date(Date.now() + aheadMs),
    /** Has this done every minute, and whenever the time is moved on: it looks by itself what is due. */
    everyMinute(job: Job) {
      jobs.push(job)
    },
    async advance(minutes: number) {
      // What has happened since the last minute comes before the new time.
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
