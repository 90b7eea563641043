import { doubleTapMs, type Touches } from './types'

let shield: HTMLElement | undefined
let timer: ReturnType<typeof setTimeout>

export const touches: Touches = {
  // Covers the page instead of setting a flag, so that browser tests wait until a touch gets through.
  rest() {
    clearTimeout(timer)
    if (!shield) {
      shield = document.createElement('div')
      shield.style.cssText = 'position:fixed;inset:0;z-index:2147483647'
      document.body.append(shield)
    }
    timer = setTimeout(() => {
      shield?.remove()
      shield = undefined
    }, doubleTapMs)
  },
  areResting: () => shield !== undefined,
  reachOutside: true,
  scrollUnless(isDragging) {
    const stop = (event: TouchEvent) => {
      if (isDragging()) event.preventDefault()
    }
    document.addEventListener('touchmove', stop, { passive: false })
    return () => document.removeEventListener('touchmove', stop)
  },
}
