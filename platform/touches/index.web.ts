import { doubleTapMs, type Touches } from './types'

let shield: HTMLElement | undefined
let timer: ReturnType<typeof setTimeout>

export const touches: Touches = {
  // A layer over everything rather than a flag: browser tests then wait until the touch gets through.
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
}
