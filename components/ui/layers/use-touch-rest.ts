import { useLayoutEffect } from 'react'
import { touches } from '@/platform/touches'

/**
 * For everything that covers the screen, and for steps that follow each other in one place: a double tap on what is
 * leaving presses nothing that shows then.
 */
export const useTouchRest = (shown: unknown = true): void =>
  useLayoutEffect(() => (shown ? touches.rest : undefined), [shown])
