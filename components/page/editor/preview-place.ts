import {
  calculatePreviewTopPosition,
  calculateSectionsPreviewScale,
  calculateSectionsSidePad,
  calculateStylePreviewScale,
} from './preview-sizes'

export type CustomizationTab = 'style' | 'sections'

type Size = { width: number; height: number }

/**
 * Where the page stands while a tab is open. It is scaled about its centre, between a shift in points of the screen and
 * one in its own, smaller points.
 */
export function placePreview(
  tab: CustomizationTab | null,
  window: Size,
  page: Size,
  statusBarHeight: number,
) {
  if (!tab) return { x: 0, scale: 1, y: 0 }
  const { width, height } = window
  const calculateScale = tab === 'sections' ? calculateSectionsPreviewScale : calculateStylePreviewScale
  const scale = calculateScale(width, height)
  const top = calculatePreviewTopPosition(statusBarHeight, width, height)
  return {
    x: tab === 'sections' ? calculateSectionsSidePad(width, height) - (page.width * (1 - scale)) / 2 : 0,
    scale,
    y: (top - ((1 - scale) * page.height) / 2) / scale,
  }
}
