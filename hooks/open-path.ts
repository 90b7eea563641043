import { type Href, router } from 'expo-router'

type Options = { params?: Record<string, string>; replace?: boolean }

/** Opens a screen whose address is data, as in a push message. Written-out addresses go to `router`, which checks them. */
export function openPath(path: string, { params, replace = false }: Options = {}): void {
  const target = (params ? { pathname: path, params } : path) as Href
  if (replace) router.replace(target)
  else router.push(target)
}
