import { useEffect, useState } from 'react'
import { chartColors } from './colors'

const flashMs = 350

type Seen = { value: number | undefined; place: number }

/** While she moves along a chart, only rises flash on the way right and only falls on the way left. */
function colorOf(last: Seen, now: Seen): string | undefined {
  if (last.value === undefined || now.value === undefined) return undefined
  if (now.value > last.value && now.place >= last.place) return chartColors.rise
  if (now.value < last.value && now.place <= last.place) return chartColors.fall
  return undefined
}

/** The colour a number flashes in when it changes. The first number doesn't flash. */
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
