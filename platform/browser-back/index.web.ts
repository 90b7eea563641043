import type { BrowserBack } from './types'

let held: { path: string; ask(): void } | undefined
/** The held screen's step in the browser's history, while she is being brought back there. */
let home: { path: string; place: number } | undefined
/** What lies over the screen at this path. It has a step of its own in the browser's history. */
let layer: { path: string; close(): void } | undefined

type Step = { index: number; url: string }

/** Tells which step she is on. TypeScript doesn't know it yet, nor do older browsers. */
const { navigation } = window as { navigation?: EventTarget & { currentEntry: Step } }
/** The step that she comes from. */
let before: Step | undefined
navigation?.addEventListener('currententrychange', event => {
  const { index, url } = (event as Event & { from: Step }).from
  before = { index, url }
})

/** How many steps lead home. Without `navigation`, she can only have gone back. */
function wayTo({ path, place }: NonNullable<typeof home>): number {
  if (navigation) return place - navigation.currentEntry.index
  return location.pathname === path ? 0 : 1
}

// `index.ts` imports this file before the navigation, which would otherwise hear of the step first.
addEventListener('popstate', event => {
  if (layer?.path === location.pathname && !event.state?.isLayer) {
    const { path, close } = layer
    layer = undefined
    close()
    // Another screen may have taken the place of the layer's step. Then the navigation has to lead back from there.
    if (!before || new URL(before.url).pathname === path) event.stopImmediatePropagation()
    return
  }
  if (!home && held && location.pathname !== held.path) {
    home = { path: held.path, place: before?.index ?? 0 }
  }
  if (!home) return
  event.stopImmediatePropagation()
  const way = wayTo(home)
  if (way !== 0) return history.go(way)
  home = undefined
  held?.ask()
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
