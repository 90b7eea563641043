import type { ComponentProps } from 'react'
import { PageText } from './page-text'

export type FittedTextProps = ComponentProps<typeof PageText> & {
  children: string
  /** How small the text may become, as a share of its size. What still doesn't fit is cut off. */
  minimumScale: number
}

/** One line of text that becomes smaller if it is too long for the width around it. */
export const FittedText = ({ minimumScale, ...text }: FittedTextProps) => (
  <PageText {...text} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={minimumScale} />
)
