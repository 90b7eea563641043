/*
 * Resolves ids of fonts to text styles and to the typefaces behind them. An id may name an entry
 * of fontPairings or a template with fonts of its own, and the two are looked up apart:
 * normalizeFontPairingId accepts both, getFontPairingStyles knows only the entries, and
 * getFontsForPairing asks the template first.
 */
import {
  type Face,
  type Font,
  type FontPairing,
  fontPairings,
  type Measures,
  usualMeasures,
} from '@/constants/page/font-pairings'
import { type FontFamily, fonts } from '@/constants/page/fonts'
import { findTemplate } from '@/constants/page/templates'

const pairings: Record<string, FontPairing | undefined> = fontPairings

/** The pair that a template begins with. */
export const getDefaultFontPairing = (templateId: string | null | undefined): string =>
  templateId && findTemplate(templateId)?.ownFonts ? templateId : 'default'

/** The stored id, or that of the template's own fonts where no fonts have it. */
export const normalizeFontPairingId = (
  pairingId: string | null | undefined,
  templateId?: string | null,
): string =>
  pairingId && (Object.hasOwn(pairings, pairingId) || findTemplate(pairingId)?.ownFonts)
    ? pairingId
    : getDefaultFontPairing(templateId)

export const getFontPairingName = (pairingId: string): string | undefined => pairings[pairingId]?.name

export const toFamily = (font: Font): FontFamily | 'System' => (font === 'System' ? font : fonts[font])

/**
 * A face may be just the name of a font. It is wrapped here because spreading a string would give
 * its letters by index.
 */
export const toMeasures = (face: Face) => (typeof face === 'string' ? { font: face } : face)

export type FontPairingStyles = ReturnType<typeof getFontPairingStyles>

/** How each text is drawn with a pair of fonts. An unknown id gives the phone's own typeface. */
export function getFontPairingStyles(pairingId: string, isTablet: boolean) {
  const pairing = pairings[pairingId] ?? fontPairings.default
  const toStyle = (role: keyof typeof usualMeasures, variant: Face = pairing[role]) => {
    const usual: Measures = usualMeasures[role]
    // Later parts win: the usual measures, then the pair's face for the role, then the variant. An
    // active button thus changes only what its own face names; if that is just a font, size and
    // spacing stay those of buttonText.
    const face = { ...usual, ...toMeasures(pairing[role]), ...toMeasures(variant) }
    return {
      fontFamily: toFamily(face.font),
      fontSize: face.size[isTablet ? 1 : 0],
      lineHeight: face.line[isTablet ? 1 : 0],
      letterSpacing: face.spacing,
      textTransform: face.transform,
      textAlignVertical: face.align,
      fontWeight: face.weight,
      opacity: face.opacity,
    }
  }
  return {
    heading: toStyle('heading'),
    subheading: toStyle('subheading'),
    body: toStyle('body'),
    sectionHeader: toStyle('sectionHeader'),
    buttonText: toStyle('buttonText'),
    buttonTextActive: toStyle('buttonText', pairing.buttonTextActive),
    cardTitle: toStyle('cardTitle'),
  }
}

/** All typefaces that a page with this pair needs. */
export function getFontsForPairing(pairingId: string): FontFamily[] {
  const own = findTemplate(pairingId)?.ownFonts
  // The choice of phone or tablet changes sizes only, so false serves both.
  const families = own
    ? Object.values(own).map(toFamily)
    : Object.values(getFontPairingStyles(pairingId, false)).map(style => style.fontFamily)
  return [...new Set(families)].filter(family => family !== 'System')
}
