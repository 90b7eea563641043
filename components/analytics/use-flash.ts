import { useEffect, useState } from 'react'
import { chartColors } from './colors'

const flashMs = 350

type Seen = { value: number | undefined; place: number }

/** On a chart a rise is seen by going on to the right, a fall by going back. */
function colorOf(last: Seen, now: Seen): string | undefined {
  if (last.value === undefined || now.value === undefined) return undefined
  if (now.value > last.value && now.place >= last.place) return chartColors.rise
  if (now.value < last.value && now.place <= last.place) return chartColors.fall
  return undefined
}

/** The colour in which a number lights up when it changes. The first one doesn't. */
export function useFlash(value: number | undefined, place = 0): string | undefined {
  const [last, setLast] = useState<Seen>({ value, place })
  const [flash, setFlash] = useState<{ color?: string }>()
  if (value !== last.value || place !== last.place) {
    setLast({ value, place })
    setFlash({ color: colorOf(last, { value, place }) })
  }
  useEffect(() => {
    if (!flash) return
    const timer = setTimeout(() => setFlash(undefined), flashMs)
    return () => clearTimeout(timer)
  }, [flash])
  return flash?.color
}
