import { useLayoutEffect } from 'react'
import { touches } from '@/platform/touches'

/** For everything that covers the screen: a double tap on its way out presses nothing under it. */
export const useTouchRest = (isShown = true): void =>
  useLayoutEffect(() => (isShown ? touches.rest : undefined), [isShown])
