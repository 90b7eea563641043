/** Where something is in the window. If it could not be measured, its width is 0. */
export type Frame = { x: number; y: number; width: number; height: number }

type Size = { width: number; height: number }

const listWidth = 280
const gap = 8
const margin = 16

/** Where the list of a filter button opens: under the button, or above it if the button is low on the screen. */
export function placeFilterList(button: Frame, window: Size, insets: { top: number; bottom: number }) {
  const greatestHeight = window.height * 0.6
  if (!button.width) return { width: listWidth, top: 120, right: margin, maxHeight: greatestHeight }

  const highest = insets.top + margin
  const lowest = window.height - insets.bottom
  const under = button.y + button.height + gap
  const above = button.y - gap
  const vertical =
    under + greatestHeight > lowest
      ? { bottom: window.height - above, maxHeight: Math.min(greatestHeight, above - highest) }
      : { top: Math.max(highest, under), maxHeight: Math.min(greatestHeight, lowest - under - margin) }

  const roomAtRight = window.width - button.x - button.width
  const right =
    roomAtRight >= margin ? roomAtRight : Math.max(margin, window.width - button.x - listWidth - margin)
  const horizontal = window.width - right - listWidth < margin ? { left: margin } : { right }

  return { width: listWidth, ...vertical, ...horizontal }
}

/** Where an explanation opens: to the right of its icon, or to the left if it would get too narrow there. */
export function placeTooltip(
  icon: Frame,
  window: Size,
  { maxWidth, height }: { maxWidth: number; height: number },
) {
  const widthFor = (room: number) => Math.min(maxWidth, Math.max(80, room))

  const atRight = icon.x + icon.width + gap
  const widthAtRight = widthFor(window.width - atRight - gap)
  const widthAtLeft = widthFor(icon.x - gap)
  const horizontal =
    widthAtRight < 100
      ? { left: Math.max(gap, icon.x - widthAtLeft - gap), width: widthAtLeft }
      : { left: atRight, width: widthAtRight }

  const lowestTop = window.height - height - gap
  return { ...horizontal, top: icon.y > lowestTop ? Math.max(gap, lowestTop) : icon.y }
}

/** Where the options of a field open: under the field, or above it if there is more room. */
export function placeOptions(
  field: Frame,
  window: Size,
  insets: { top: number; bottom: number },
  greatestHeight: number,
) {
  const distance = 6
  const edge = 10
  const under = field.y + field.height + distance
  const roomBelow = window.height - insets.bottom - under - edge
  const roomAbove = field.y - distance - insets.top - edge
  const opensUp = roomBelow < 0.6 * greatestHeight && roomAbove > roomBelow
  const vertical = opensUp ? { bottom: window.height - field.y + distance } : { top: under }
  const maxHeight = Math.max(80, Math.min(greatestHeight, opensUp ? roomAbove : roomBelow))
  return { left: field.x, width: field.width, maxHeight, ...vertical }
}
