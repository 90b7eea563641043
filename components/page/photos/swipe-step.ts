type Swipe = {
  /** In points, negative to the left. */
  distance: number
  /** In points per second. */
  velocity: number
  /** How far the finger has to move unless it is quick. */
  threshold: number
}

/** Where a swipe over photos leads when the finger lets go: 1 forward, -1 back, 0 nowhere. */
export function stepAfterSwipe({ distance, velocity, threshold }: Swipe): -1 | 0 | 1 {
  'worklet'
  const turns = Math.abs(distance) > threshold || Math.abs(velocity) > 300
  if (!turns || distance === 0) return 0
  return distance < 0 ? 1 : -1
}
