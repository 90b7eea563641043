import { measurePhoto } from '.'

/** Fetches photos that she may see soon. On Android, `Image.prefetch` would unpack each of them in its full size. */
export function fetchAhead(photos: { image_url: string }[]): void {
  for (const { image_url } of photos) measurePhoto(image_url).catch(() => {})
}
