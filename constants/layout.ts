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

/** The greatest width of text and fields on a tablet. */
export const columnWidth = 600

/** Centres a screen's content on a wide display: put `...column` into the style of the content. */
export const column = { width: '100%', maxWidth: columnWidth, alignSelf: 'center' } as const

/** The smallest height and width of anything she taps. */
export const touchSize = 44

/** The tab bar lies over the bottom of each tab, above the phone's own bar. */
export const tabBarHeight = 64
