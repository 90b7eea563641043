import { editorialFontPairing, type Font, glamFontPairing, minimalistFontPairing } from './font-pairings'

type Template = {
  /** Null if she chooses the fonts herself. */
  ownFonts: Record<string, Font> | null
  /** Draws gradients and patterns. The others only have one colour or a blurred photo. */
  hasRichWallpapers: boolean
  /** Its gradient can fade out downwards. */
  canFade: boolean
  /** Without cards, all words stand on the ground of the page. */
  hasCards: boolean
}

/** What each template of her page can do, in the order in which the gallery lists them. */
const templates = {
  default: { ownFonts: null, hasRichWallpapers: true, canFade: true, hasCards: true },
  glam: { ownFonts: glamFontPairing, hasRichWallpapers: false, canFade: false, hasCards: false },
  minimalist: { ownFonts: minimalistFontPairing, hasRichWallpapers: false, canFade: false, hasCards: false },
  editorial: { ownFonts: editorialFontPairing, hasRichWallpapers: true, canFade: false, hasCards: true },
} satisfies Record<string, Template>

export type TemplateId = keyof typeof templates

export const templateIds = Object.keys(templates) as TemplateId[]

/** Undefined for a template that this version of the app doesn't know. */
export const findTemplate = (id: string): Template | undefined =>
  Object.hasOwn(templates, id) ? templates[id as TemplateId] : undefined
