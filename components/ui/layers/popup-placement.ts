import type { Frame } from '@/utils/placement'

type Size = { width: number; height: number }
type Corner = { top: number; left: number }

export type PopupWishes = {
  itemCount: number
  width: number
  position?: 'top' | 'bottom'
  alignment?: 'left' | 'right'
  /** The distance from the trigger's top left corner to the menu's. */
  customX?: number
  customY?: number
}

/** The window, and how far up and down a menu may reach in it. */
type Room = Size & { highest: number; lowest: number }

export const popupRowHeight = 52
export const popupPadding = 8
const margin = 16

/**
 * Decides where a popup menu opens: beside its trigger or, without one, in a place of its own. The height is worked out
 * from the number of rows, so that the menu opens where it will stay. Longer texts may make it grow down to the edge of
 * the window.
 */
export function placePopup(
  trigger: Frame | null,
  window: Size,
  insets: { top: number; bottom: number },
  wishes: PopupWishes,
) {
  const width = Math.max(150, Math.min(260, wishes.width))
  const room = { ...window, highest: insets.top + margin, lowest: window.height - insets.bottom }
  const height = Math.min(
    wishes.itemCount * popupRowHeight + 2 * popupPadding,
    room.lowest - room.highest - margin,
  )

  const { top, left } = trigger
    ? besideTrigger(trigger, { width, height }, room, wishes)
    : onItsOwn({ width, height }, room, wishes)
  // An offset may push the menu out of the window, where nobody can press its rows.
  const topInside = moveInside(top, height, insets.top, room.lowest)
  return {
    width,
    maxHeight: room.lowest - topInside,
    top: topInside,
    left: moveInside(left, width, 0, window.width),
  }
}

/** Moves a menu that sticks out past one of two edges back inside, with a margin to that edge. */
function moveInside(start: number, length: number, from: number, to: number): number {
  if (start < from) return from + margin
  return start + length > to ? to - length - margin : start
}

function onItsOwn(menu: Size, room: Room, { position, alignment, customX, customY }: PopupWishes): Corner {
  if (customX !== undefined && customY !== undefined) return { top: customY, left: customX }
  const left = alignment === 'left' ? 16 : room.width - menu.width - 12
  if (!alignment || position === 'top') return { top: 56, left }
  return { top: position ? room.height - 80 : (room.height - menu.height) / 2, left }
}

function besideTrigger(trigger: Frame, menu: Size, room: Room, wishes: PopupWishes): Corner {
  const { position, alignment, customX, customY } = wishes
  const { x, y, width, height } = trigger
  const leftAligned = x
  const rightAligned = x + width - menu.width

  if (customX !== undefined && customY !== undefined) return { top: y + customY, left: x + customX }
  if (customY !== undefined && position === 'bottom') {
    return {
      top: y + height + customY,
      left: alignment === 'right' ? rightAligned : alignment ? leftAligned : 0,
    }
  }

  const greatestLeft = room.width - menu.width - margin
  if (alignment && !position) {
    const left = alignment === 'right' ? Math.min(x + width + 32, greatestLeft) : x - 32 - menu.width
    const top = Math.max(room.highest, y + (height - menu.height) / 2)
    return { top: raise(top, menu, room), left: Math.max(margin, left) }
  }
  const left = alignment === 'left' ? Math.min(leftAligned, greatestLeft) : rightAligned
  return { top: aboveOrBelow(trigger, menu, room, position), left: Math.max(margin, left) }
}

function aboveOrBelow({ y, height }: Frame, menu: Size, room: Room, position?: 'top' | 'bottom'): number {
  const above = y - menu.height - 32
  const below = y + height + 32
  const roomBelow = room.lowest - y - height

  if (!position) return below
  if (position === 'top' && above >= room.highest) return above
  if (position === 'top' && below + menu.height <= room.lowest) return below
  const isCramped = roomBelow < 50 && roomBelow <= 0.2 * menu.height
  if (position === 'bottom' && isCramped && above >= room.highest) return above
  return Math.max(room.highest, raise(below + 16, menu, room))
}

/** Moves a menu that would pass the lower edge up until all of it fits. */
const raise = (top: number, menu: Size, { lowest }: Room) =>
  top + menu.height > lowest ? lowest - menu.height - margin : top
