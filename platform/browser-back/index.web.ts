import type { BrowserBack } from './types'

let held: { path: string; ask(): void } | undefined
let isReturning = false
/** What lies over the screen at this path. It has a step of its own in the browser's history. */
let layer: { path: string; close(): void } | undefined

// `index.ts` imports this file before the navigation, which would otherwise hear of the step back first.
addEventListener('popstate', event => {
  if (layer?.path === location.pathname && !event.state?.isLayer) {
    event.stopImmediatePropagation()
    const { close } = layer
    layer = undefined
    close()
    return
  }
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
  addStep(close) {
    const added = { path: location.pathname, close }
    layer = added
    history.pushState({ ...history.state, isLayer: true }, '')
    return () => {
      if (layer !== added) return
      // It was closed in another way, so its step has to go as well.
      added.close = () => {}
      if (history.state?.isLayer) history.back()
      else layer = undefined
    }
  },
}
