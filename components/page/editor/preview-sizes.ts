// The sizes of the editor's preview and controls follow the window. A height that isn't given counts as upright.

/** How large the page is while a tab of the editor is open, as a share of the screen. */
const PREVIEW_SCALE_TARGET = 0.76
const STYLE_SCALE_TARGET = 0.73

/** The space beside the page, as a share of the window's width. */
const GUTTER_PERCENT = 0.025

const TAB_CONTROLS_HEADER_HEIGHT = 36
const TAB_CONTROLS_HEADER_PADDING = 8

const widestPhone = 430

/** From 0 on a phone to 1 on the largest tablet. */
const growthOf = (width: number) => Math.min(1, Math.max(0, (width - widestPhone) / 936))

const isLandscape = (width: number, height = width) => width > height

const uprightGrowthOf = (width: number, height?: number) => (isLandscape(width, height) ? 0 : growthOf(width))

/** For bars, dock and rail. */
export const getEditModeScale = (width: number, height?: number): number =>
  1 + 0.5 * uprightGrowthOf(width, height)

/** For the buttons and swatches of the style panel. */
export const getEditModeButtonScale = (width: number, height?: number): number =>
  1 + (isLandscape(width, height) ? 0.5 : 1) * growthOf(width)

export const calculateStylePreviewScale = (width: number, height?: number): number =>
  STYLE_SCALE_TARGET + 0.07 * uprightGrowthOf(width, height)

export const calculateSectionsPreviewScale = (width: number, height?: number): number =>
  PREVIEW_SCALE_TARGET + 0.07 * uprightGrowthOf(width, height)

/** Where the smaller page begins, below a status bar of the height `top`. */
export function calculatePreviewTopPosition(top: number, width = 0, height?: number): number {
  const scale = getEditModeScale(width, height)
  return (
    top + Math.round(TAB_CONTROLS_HEADER_HEIGHT * scale) + Math.round(TAB_CONTROLS_HEADER_PADDING * scale)
  )
}

export const calculateGutter = (width: number): number => GUTTER_PERCENT * width

/** The distance of the page from the left edge while the rail of sections stands beside it. */
export function calculateSectionsSidePad(width: number, height?: number): number {
  const gutter = calculateGutter(width)
  if (width <= widestPhone) return gutter
  const page = width * calculateSectionsPreviewScale(width, height)
  const rail = Math.round(58 * getEditModeScale(width, height))
  return Math.max(gutter, (width - page - gutter - rail) / 2)
}

/** The distance of the style panel's side buttons from the edge of the screen. */
export function calculateStyleSideInset(width: number, height?: number): number {
  const least = 0.02 * width
  if (width <= widestPhone) return least
  const besidePage = (width - width * calculateStylePreviewScale(width, height)) / 2
  const button = Math.round(40 * getEditModeButtonScale(width, height))
  return Math.max(least, (besidePage - button) / 2)
}
