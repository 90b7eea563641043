/*
 * Checks the grid's placement with one list that mixes a tall, a very wide, an invalid and an
 * unmeasured photo.
 */
import { expect, test } from 'vitest'
import { toGrid } from './photo-grid'

test('photos fill two columns, none too low to press, up to one whose shape is still unknown', () => {
  const photos = ['http://tall', 'http://a', 'nonsense', 'http://wide', 'http://unknown', 'http://b'].map(
    image_url => ({
      image_url,
    }),
  )
  // Shapes are width divided by height: 0.5 at a width of 88 gives a height of 176. The shape 36
  // would give a tile about 2 high, so it is limited to 44.
  const shapes = new Map([
    ['http://tall', 0.5],
    ['http://a', 1],
    ['http://b', 1],
    ['http://wide', 36],
  ])
  const columns = toGrid(photos, shapes, { columnWidth: 88, gap: 8 })
  expect(columns.map(tiles => tiles.map(({ photo, height }) => [photo.image_url, height]))).toEqual([
    [
      ['http://tall', 176],
      ['http://wide', 44],
    ],
    [
      ['http://a', 88],
      ['nonsense', 88],
    ],
  ])
})
