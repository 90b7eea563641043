/*
 * Checks how services are grouped under section titles and how photos are laid out in two columns.
 */
import { expect, test } from 'vitest'
import { toGrid } from './photo-grid'
import { groupServices } from './service-groups'

test('services stand under their sections in alphabetical order, all others at the end', () => {
  const sections = [
    { menu_id: 1, name: 'Waxing' },
    { menu_id: 2, name: 'brows' },
    { menu_id: 3, name: 'Other Services' },
    { menu_id: 4, name: 'Color' },
  ]
  // `place` tells the services apart. Null and 99 match no section, so they join the section that
  // is itself called "Other Services". "Color" has no services and gets no group.
  const services = [3, 1, null, 2, 99, 1].map((menu_id, place) => ({ menu_id, place }))
  const groups = groupServices({ sections }, services)
  expect(groups.map(({ title, services }) => [title, ...services.map(({ place }) => place)])).toEqual([
    ['brows', 3],
    ['Waxing', 1, 5],
    ['Other Services', 0, 2, 4],
  ])
})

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
