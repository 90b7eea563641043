import { type ComponentProps, useEffect } from 'react'
import { AccessibilityInfo } from 'react-native'
import { ThemedText } from './themed-text'

type Props = ComponentProps<typeof ThemedText> & { children?: string }

/**
 * News that a screen reader says as soon as its words appear or change. That is for phones, which ignore `role` and
 * `aria-live` of a text; browsers go by these alone.
 */
export function SpokenText({ children = '', ...text }: Props) {
  useEffect(() => {
    if (children) AccessibilityInfo.announceForAccessibility(children)
  }, [children])
  return <ThemedText {...text}>{children}</ThemedText>
}
