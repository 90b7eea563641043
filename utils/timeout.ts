/** Fails if the work takes longer than `ms`. The work itself goes on. */
export async function within<T>(
  ms: number,
  work: PromiseLike<T>,
  failure = new Error(`No answer within ${ms} ms`),
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const tooLate = new Promise<never>((_, reject) => {
    timer = setTimeout(reject, ms, failure)
  })
  try {
    return await Promise.race([work, tooLate])
  } finally {
    clearTimeout(timer)
  }
}
