import { createServer } from 'node:net'

export const port = Number(process.env.PORT || 8081)

/** Fails if this port is taken. Called before anything slow begins, so that you hear of it at once. */
export async function requireFreePort(wanted: number): Promise<void> {
  const free = await new Promise<boolean>(resolve => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .listen(wanted, '127.0.0.1', () => probe.close(() => resolve(true)))
  })
  if (!free) {
    throw new Error(
      `Port ${wanted} is taken: stop what uses it, or choose another one, as in PORT=${port + 10}.`,
    )
  }
}
