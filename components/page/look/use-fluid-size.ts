import { useWindowDimensions } from 'react-native'

/** Sizes that grow with the window: a share of its width, between two limits in points. */
export function useFluidSize(): (share: number, least: number, most: number) => number {
  const { width } = useWindowDimensions()
  return (share, least, most) => Math.min(most, Math.max(least, share * width))
}
