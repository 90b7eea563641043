import { type Href, router } from 'expo-router'

type Options = { params?: Record<string, string>; replace?: boolean }

const isTab = (path: string) => /^\/main\/\(tabs\)\/[^/]+$/.test(path)

/**
 * Opens a screen whose address is data, as in a push message; one that she is looking at already stays. Written-out
 * addresses go to `router`, which checks them.
 */
export function openPath(path: string, { params, replace = false }: Options = {}): void {
  const target = (params ? { pathname: path, params } : path) as Href
  if (replace) return router.replace(target)
  // What covers the tabs goes away, or else a second set of them would cover it.
  if (isTab(path)) router.dismissTo(target)
  router.navigate(target)
}
