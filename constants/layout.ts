/** Distances in points. */
export const spacing = { xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32 } as const

export const radius = { s: 8, m: 12, l: 16, xl: 24 } as const

export const fontSize = {
  tiny: 10,
  caption: 12,
  small: 13,
  label: 14,
  body: 15,
  text: 16,
  subheading: 18,
  heading: 20,
  headline: 24,
  title: 32,
} as const

/** The widest that text and fields become on a tablet. */
export const columnWidth = 600

/** What a screen shows, in the middle of a wide one: `...column` in the style of its content. */
export const column = { width: '100%', maxWidth: columnWidth, alignSelf: 'center' } as const

/** The least height and width of what a finger has to hit. */
export const touchSize = 44
