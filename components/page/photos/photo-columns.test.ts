/*
 * Checks which column each photo lands in, with every column written as the letters of its photos
 * from top to bottom.
 */
import { expect, test } from 'vitest'
import { toPhotoColumns } from './photo-columns'

/**
 * Width by height: at a column width of 100 this photo is 400 high, while five squares beside it
 * reach only 312.
 */
const tall = 0.25

test.each([
  ['of equal height from left to right', [1, 1, 1, 1], ['ad', 'b', 'c']],
  ['beside a tall one', [tall, 1, 1, 1, 1, 1], ['a', 'bdf', 'ce']],
  ['without those that are not measured yet', [1, undefined, 1, 1], ['a', 'c', 'd']],
])('photos %s', (_, shapes, columns) => {
  const photos = shapes.map((_, place) => ({ image_url: 'abcdef'[place] ?? '' }))
  const known = new Map(
    photos.flatMap(({ image_url }, place) => {
      const shape = shapes[place]
      return shape ? [[image_url, shape] as const] : []
    }),
  )
  const placed = toPhotoColumns(photos, known, { columns: 3, columnWidth: 100, gap: 4 })
  expect(placed.map(column => column.map(({ photo }) => photo.image_url).join(''))).toEqual(columns)
})
