import { settings } from '@/constants/settings'

/** Asks the sandbox what a device SDK would ask its own service. Only the browser's side of `platform/` does this. */
export async function simulate(path: string, body?: unknown, method = 'POST'): Promise<unknown> {
  const response = await fetch(`${settings.sandboxUrl}/sim/${path}`, {
    method,
    credentials: 'include',
    headers: { 'content-type': 'application/json' },
    body: method === 'GET' ? undefined : JSON.stringify(body ?? {}),
  })
  if (!response.ok) throw new Error(`${path}: ${response.status}`)
  return response.json()
}
