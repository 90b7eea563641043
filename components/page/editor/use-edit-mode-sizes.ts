import { StatusBar, useWindowDimensions } from 'react-native'
import { calculatePreviewTopPosition, getEditModeScale } from './preview-sizes'

/** The editor's controls grow with the window. */
export function useEditModeSizes() {
  const { width, height } = useWindowDimensions()
  const scale = getEditModeScale(width, height)
  // The editor hides the status bar, but leaves its place free.
  const top = StatusBar.currentHeight || 24
  return {
    width,
    height,
    scale,
    top,
    /** Where the page begins while a tab is open. */
    previewTop: calculatePreviewTopPosition(top, width, height),
    /** Gives the size of what is so many points large on a phone. */
    sized: (points: number) => Math.round(points * scale),
  }
}
