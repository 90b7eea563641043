import { useLayoutEffect } from 'react'
import { touches } from '@/platform/touches'

/**
 * For everything that covers the screen, and for steps that follow each other in one place: after a double tap on what
 * is leaving, the second tap must not press what comes next.
 */
export const useTouchRest = (shown: unknown = true): void =>
  useLayoutEffect(() => (shown ? touches.rest : undefined), [shown])
