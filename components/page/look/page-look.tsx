import { createContext, type PropsWithChildren, use } from 'react'
import { useWindowDimensions } from 'react-native'
import { type FontPairingStyles, getFontPairingStyles } from '@/utils/page/font-pairings'
import type { TemplateColors } from '@/utils/page/template-colors'

type Look = { colors: TemplateColors; textStyles: FontPairingStyles }

const LookContext = createContext<Look | undefined>(undefined)

type Props = PropsWithChildren<{
  colors: TemplateColors
  /** The id of a pair of fonts. */
  fontPairing?: string
}>

/** Gives colours and text styles to all that is drawn inside. A look within another replaces it. */
export function PageLook({ colors, fontPairing = 'default', children }: Props) {
  const { width, height } = useWindowDimensions()
  const isTablet = Math.min(width, height) >= 600
  return (
    <LookContext value={{ colors, textStyles: getFontPairingStyles(fontPairing, isTablet) }}>
      {children}
    </LookContext>
  )
}

export function usePageLook(): Look {
  const look = use(LookContext)
  if (!look) throw new Error('Draw this inside a PageLook.')
  return look
}
