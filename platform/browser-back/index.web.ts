import type { BrowserBack } from './types'

let held: { path: string; ask(): void } | undefined
let isReturning = false

// `index.ts` imports this file before the navigation, which would otherwise hear of the step back first.
addEventListener('popstate', event => {
  if (!isReturning && (!held || location.pathname === held.path)) return
  event.stopImmediatePropagation()
  isReturning = !isReturning
  if (isReturning) history.forward()
  else held?.ask()
})

export const browserBack: BrowserBack = {
  hold(path, ask) {
    const screen = { path, ask }
    held = screen
    return () => {
      if (held === screen) held = undefined
    }
  },
}
