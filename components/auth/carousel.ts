/** In points per second. A faster release counts as a fling. */
const flingVelocity = 300

/** Past either end the slides follow the finger only 30% of the way. Positions are counted in slides. */
export function withResistance(position: number, lastSlide: number): number {
  'worklet'
  const withinEnds = Math.max(0, Math.min(lastSlide, position))
  return withinEnds + 0.3 * (position - withinEnds)
}

/** Where the slides come to rest once the finger lets go. A fling to the right has a positive velocity. */
export function slideAfterRelease(position: number, velocityX: number, lastSlide: number): number {
  'worklet'
  const nearest = Math.round(position)
  const beside = position - nearest
  const isFling = Math.abs(velocityX) > flingVelocity
  const step = isFling ? -Math.sign(velocityX) : Math.abs(beside) > 0.25 ? Math.sign(beside) : 0
  return Math.max(0, Math.min(lastSlide, nearest + step))
}
