/*
 * Uploads the profile photo and the portfolio pictures, then stores their public addresses.
 * `store` does each upload and returns the address that goes into the row. The links of the
 * professional are read from the database to find their ids by name, so they must have been
 * inserted before `seedPortfolio` runs.
 */
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { subDays } from 'date-fns'
import type { MenuIds, ServiceName } from './menu'
import { idsByName, type Studio } from './shared'

/**
 * `caption` and `custom_link_url` are column names and pass into the row unchanged; the other
 * fields are resolved first.
 */
type Picture = {
  file: string
  service?: ServiceName
  /** The name of one of her links. */
  link?: string
  caption?: string
  custom_link_url?: string
}

/** The newest first. */
const pictures: Picture[] = [
  { file: 'balayage.jpg', service: 'Balayage' },
  { file: 'curls.jpg', link: 'My everyday curl cream' },
  { file: 'lashes.jpg', caption: 'Six weeks of waking up ready' },
  { file: 'updo.jpg', service: 'Bridal Trial', caption: 'Daisies for Nora' },
  { file: 'palette.jpg', custom_link_url: 'example.com/my-palette' },
  { file: 'copper.jpg', service: 'All-Over Color', caption: 'Copper season' },
  { file: 'brows.jpg', service: 'Brow Lamination' },
  { file: 'lips.jpg' },
]

/** Her photo and pictures of her work, all drawn for the demonstration. */
export async function seedPortfolio({ server, userId: user_id, now, insert }: Studio, menu: MenuIds) {
  const store = async (bucket: 'avatars' | 'portfolios', file: string, contentType: string) => {
    const place = server.storage.from(bucket)
    const path = `${user_id}/${file}`
    const { error } = await place.upload(path, await readFile(join(import.meta.dirname, 'pictures', file)), {
      contentType,
    })
    // Storage calls return their error instead of throwing it, so without this line a failed
    // upload would leave a row with a dead address.
    if (error) throw error
    return place.getPublicUrl(path).data.publicUrl
  }
  const avatar_url = await store('avatars', 'maya.png', 'image/png')
  await server.from('users').update({ avatar_url }).eq('user_id', user_id).throwOnError()

  const { data: links } = await server.from('links').select('name, id').eq('user_id', user_id).throwOnError()
  const linkIds = idsByName<string, number>(links)
  // The uploads run at the same time, yet `Promise.all` keeps the order of the list. Dates come
  // from the place: the first picture is from now, the eighth from 35 days ago.
  const rows = pictures.map(async ({ file, service, link, ...texts }, place) => ({
    ...texts,
    user_id,
    image_url: await store('portfolios', file, 'image/jpeg'),
    service_id: service && menu.services[service],
    link_id: link ? linkIds[link] : undefined,
    created_at: subDays(now, place * 5).toISOString(),
  }))
  await insert('portfolio_images', await Promise.all(rows))
}
