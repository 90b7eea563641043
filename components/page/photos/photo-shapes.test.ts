/*
 * Checks the queue of measurements with a fake `measure` whose promises the test settles by hand,
 * so it decides which photo finishes and when.
 */
import { expect, test } from 'vitest'
import { createPhotoShapes } from './photo-shapes'

test('photos are measured once, four at a time, and a refused one is a square', async () => {
  const running = new Map<string, (size?: { width: number; height: number }) => void>()
  const shapes = createPhotoShapes(
    url =>
      new Promise((resolve, reject) => {
        running.set(url, size => {
          running.delete(url)
          if (size) resolve(size)
          else reject(new Error('404'))
        })
      }),
  )
  const photos = ['https://a', 'https://b', 'https://c', 'https://d', 'https://e']
  shapes.request(['', 'file://photo', ...photos])
  shapes.request(photos)
  expect([...running.keys()]).toEqual(photos.slice(0, 4))

  // Called without a size, this refuses the photo. Of the two places that come free, one goes to
  // the waiting fifth photo, and the other finds nothing left.
  running.get('https://b')?.()
  running.get('https://c')?.({ width: 300, height: 400 })
  await expect.poll(() => [...running.keys()]).toEqual(['https://a', 'https://d', 'https://e'])
  expect([...shapes.get()]).toEqual([
    ['https://b', 1],
    ['https://c', 0.75],
  ])
})
