import { useEffect, useEffectEvent, useState } from 'react'
import { usePhotoShapes } from '../../page/photos/use-photo-shapes'

const patienceMs = 3_000

/**
 * Width by height of the photos whose size is known. One that doesn't answer for some seconds becomes a square, so that
 * those after it show, and stays one, so that nothing moves when its answer comes.
 */
export function useGridShapes(photos: { image_url: string }[]): ReadonlyMap<string, number> {
  const measured = usePhotoShapes(photos)
  const [squares, setSquares] = useState<ReadonlyMap<string, number>>(new Map())
  const shapes = new Map([...measured, ...squares])
  const stopWaiting = useEffectEvent(() => {
    const late = photos.filter(({ image_url }) => !shapes.has(image_url))
    if (late.length > 0)
      setSquares(new Map([...squares, ...late.map(({ image_url }) => [image_url, 1] as const)]))
  })
  useEffect(() => {
    const timer = setTimeout(() => stopWaiting(), patienceMs)
    return () => clearTimeout(timer)
  }, [photos])
  return shapes
}
