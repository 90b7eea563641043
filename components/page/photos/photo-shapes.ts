import type { MeasurePhoto } from '@/platform/photo-size/types'
import { createStore } from '@/utils/store'

/** How many photos are measured side by side. */
const atOnce = 4

const isPhotoAddress = (url: string) => url.trim().startsWith('http')

/**
 * Remembers the shape of photos, width by height, for as long as the app runs. Each is measured once; one that can't be
 * had counts as a square.
 */
export function createPhotoShapes(measure: MeasurePhoto) {
  const shapes = createStore<ReadonlyMap<string, number>>(new Map())
  const asked = new Set<string>()
  const waiting: string[] = []
  let running = 0

  async function measureWaiting() {
    running++
    for (let url = waiting.shift(); url !== undefined; url = waiting.shift()) {
      const { width, height } = await measure(url).catch(() => ({ width: 1, height: 1 }))
      shapes.set(new Map(shapes.get()).set(url, width / height || 1))
    }
    running--
  }

  return {
    ...shapes,
    /** What is no address of a photo never gets a shape. */
    request(urls: string[]) {
      const fresh = urls.filter(url => isPhotoAddress(url) && !asked.has(url))
      for (const url of fresh) {
        asked.add(url)
        waiting.push(url)
        if (running < atOnce) void measureWaiting()
      }
    },
  }
}
