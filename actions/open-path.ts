import { type Href, router } from 'expo-router'

type Options = { params?: Record<string, string>; replace?: boolean }

const isTab = (path: string) => /^\/main\/\(tabs\)\/[^/]+$/.test(path)

/**
 * Opens a screen whose address is data, for example from a push message, unless she is already looking at it. For
 * addresses written in the code use `router`, which checks them.
 */
export function openPath(path: string, { params, replace = false }: Options = {}): void {
  const target = (params ? { pathname: path, params } : path) as Href
  if (replace) return router.replace(target)
  // Closes whatever covers the tabs; otherwise a second set of tabs would open on top of it.
  if (isTab(path)) router.dismissTo(target)
  router.navigate(target)
}
