import { expect, test } from 'vitest'
import { toGrid } from './photo-grid'

test('photos fill two columns, but none stands below one whose shape is still unknown', () => {
  const photos = ['http://tall', 'http://a', 'nonsense', 'http://unknown', 'http://b'].map(image_url => ({
    image_url,
  }))
  const shapes = new Map([
    ['http://tall', 0.5],
    ['http://a', 1],
    ['http://b', 1],
  ])
  const columns = toGrid(photos, shapes, { columnWidth: 100, gap: 8 })
  expect(columns.map(tiles => tiles.map(({ photo, height }) => [photo.image_url, height]))).toEqual([
    [['http://tall', 200]],
    [
      ['http://a', 100],
      ['nonsense', 100],
    ],
  ])
})
