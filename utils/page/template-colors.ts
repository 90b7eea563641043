import type { ColorScheme } from './palette'

/** The colours that a template draws with. */
export type TemplateColors = Omit<ColorScheme, 'name'> & {
  /** For section headers on a fading gradient. */
  primaryForSectionHeader?: string
}
