import { useState } from 'react'

/** Photos in pages of one size. The page on show is always one that exists, also after she has deleted some. */
export function usePhotoPages<Photo>(photos: Photo[], size: number) {
  const [chosen, choose] = useState(0)
  const count = Math.ceil(photos.length / size)
  const page = toExistingPage(chosen, count)
  return {
    page,
    count,
    shown: photos.slice(page * size, (page + 1) * size),
    choose,
    /** Goes some pages on or back. After the last page comes the first. */
    turn: (step: number) => choose(now => (toExistingPage(now, count) + step + count) % count),
  }
}

const toExistingPage = (page: number, count: number) => Math.max(0, Math.min(page, count - 1))
