/** How strong the white layer behind cards is. */
export type OverlayStyle = 'light' | 'dark' | 'saturated' | 'muted'

export type ColorScheme = {
  name?: string
  /** The page itself, the start of its gradient, and the ground under a pattern. */
  background: string
  /** Titles and headings. */
  primary: string
  /** Other text. */
  secondary: string
  /** Surfaces and highlights. */
  accent: string
  /** The pattern's ink. */
  wallpaperPrimary: string
  /** The end of the gradient. */
  wallpaperSecondary: string
  overlayStyle?: OverlayStyle
}
