type Star = { x: number; y: number; outer: number; inner: number; turn: number }

/** The corners of a star with five points, the first of which is at the top. */
export function createStarPoints(x: number, y: number, outer: number, inner: number): string {
  const corners = Array.from({ length: 10 }, (_, corner) => {
    const angle = -Math.PI / 2 + (corner * Math.PI) / 5
    const radius = corner % 2 ? inner : outer
    return `${x + radius * Math.cos(angle)},${y + radius * Math.sin(angle)}`
  })
  return corners.join(' ')
}

/**
 * The three big stars of a page. On a wide window they move from behind the column of content towards its sides, so
 * that they can still be seen. Places are parts of the column's width and of the window's height.
 */
const bigStars = [
  { phone: [0.24, 0.17], wide: [0.06, 0.15], outer: 180, inner: 75, turn: -16, wideTurn: -20, growth: 0.14 },
  { phone: [0.81, 0.5], wide: [0.86, 0.5], outer: 157.5, inner: 66, turn: 16, wideTurn: 16, growth: 0.14 },
  { phone: [0.35, 0.83], wide: [-0.05, 0.82], outer: 225, inner: 93, turn: -30, wideTurn: -30, growth: 0.12 },
] as const

export function placeBigStars(width: number, height: number): Star[] {
  const column = width >= 481 ? Math.min(width, 736) : width
  const margin = (width - column) / 2
  const wideness = Math.min(1, margin / 220)
  const between = (phone: number, wide: number) => phone + wideness * (wide - phone)
  return bigStars.map(({ phone, wide, outer, inner, turn, wideTurn, growth }) => {
    const size = Math.min(1.2, column / 430) * (1 + growth * wideness)
    return {
      x: margin + between(phone[0], wide[0]) * column,
      y: between(phone[1], wide[1]) * height,
      outer: outer * size,
      inner: inner * size,
      turn: between(turn, wideTurn),
    }
  })
}
