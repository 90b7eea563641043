import { useEffect, useState } from 'react'
import { Image } from 'react-native'
import { within } from '@/utils/timeout'
import type { BusinessCardData } from '../page/cards/card-data'
import { CUTE_CARD_FONTS } from '../page/cards/card-designs'
import { loadFonts, loadFontsForPairing } from '../page/look/fonts'

/** Android itself never gives up on a photo, and she couldn't share her cards for as long. */
const patienceMs = 5_000

/**
 * Loads what the cards are drawn with. True once all typefaces and photos are there or have failed: before that, a
 * picture of a card would lack them.
 */
export function useCardPictures(
  { avatarUrl, portfolioImages }: BusinessCardData,
  fontPairing: string,
): boolean {
  const photos = [avatarUrl, ...portfolioImages.map(({ image_url }) => image_url)].filter(Boolean).join('\n')
  const wanted = `${fontPairing}\n${photos}`
  const [loaded, setLoaded] = useState<string>()
  useEffect(() => {
    let isCurrent = true
    const loads = [
      loadFontsForPairing(fontPairing),
      loadFonts(CUTE_CARD_FONTS),
      ...photos.split('\n').map(photo => photo && within(patienceMs, Image.prefetch(photo))),
    ]
    void Promise.allSettled(loads).then(() => isCurrent && setLoaded(wanted))
    return () => {
      isCurrent = false
    }
  }, [fontPairing, photos, wanted])
  return loaded === wanted
}
