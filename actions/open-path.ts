import { type Href, router } from 'expo-router'

type Options = { params?: Record<string, string>; replace?: boolean }

type Ask = (go: () => void) => void

let guard: Ask | undefined

/** Lets a screen with unsaved changes ask before a tab opens, which would close it. Returns a function that ends this. */
export function askBeforeTabs(ask: Ask): () => void {
  guard = ask
  return () => {
    if (guard === ask) guard = undefined
  }
}

const isTab = (path: string) => /^\/main\/\(tabs\)\/[^/]+$/.test(path)

/** Calls `open`, which begins with this path. If she has unsaved changes, that is once she has given them up. */
export const whenFreeToOpen = (path: string, open: () => void): void =>
  guard && isTab(path) ? guard(open) : open()

/**
 * Opens a screen whose address is data, for example from a push message, unless she is already looking at it. For
 * addresses written in the code use `router`, which checks them.
 */
export function openPath(path: string, { params, replace = false }: Options = {}): void {
  const target = (params ? { pathname: path, params } : path) as Href
  if (replace) return router.replace(target)
  whenFreeToOpen(path, () => {
    // Closes whatever covers the tabs; otherwise a second set of tabs would open on top of it.
    if (isTab(path)) router.dismissTo(target)
    router.navigate(target)
    // Closes whatever she has left open in this tab; otherwise its first screen would open once more on top of that.
    if (isTab(path)) router.dismissTo(target)
  })
}
