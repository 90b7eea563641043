/** Width divided by height. */
const CARD_ASPECT_RATIO = 1.75

/** Between two cards that stand side by side. */
export const CARD_SPACING = 12

export function getCardDimensions(windowWidth: number) {
  const cardWidth = Math.round(0.82 * windowWidth)
  return { cardWidth, cardHeight: Math.round(cardWidth / CARD_ASPECT_RATIO) }
}
