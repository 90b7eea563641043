import { createServer } from 'node:net'

const port = Number(process.env.PORT || 8081)

/**
 * The port for the app. Asked for before anything slow begins, so that whoever types the command
 * hears at once when it is taken.
 */
export async function freePort(): Promise<number> {
  const free = await new Promise<boolean>(resolve => {
    const probe = createServer()
      .once('error', () => resolve(false))
      .listen(port, '127.0.0.1', () => probe.close(() => resolve(true)))
  })
  if (free) return port
  console.error(`Port ${port} is taken: stop what uses it, or choose another one with PORT=${port + 1}.`)
  process.exit(1)
}
