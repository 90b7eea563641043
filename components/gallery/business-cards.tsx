/*
 * Draws each business card template with three sets of sample data, so that designs can be
 * compared under any colour scheme and font pairing. Two dropdowns hold the chosen ids, and
 * PageLook passes the look on to all the cards below it. The samples differ in how much they fill
 * in, which shows how a design copes with missing or very long details.
 */
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { colorSchemes, getColorSchemeById, getDisplayNameFromId } from '@/constants/page/color-schemes'
import { fontPairings } from '@/constants/page/font-pairings'
import type { BusinessCardData } from '../page/cards/card-data'
import { BUSINESS_CARD_TEMPLATES } from '../page/cards/card-designs'
import { getCardDimensions } from '../page/cards/card-size'
import { PageLook } from '../page/look/page-look'
import { Dropdown } from '../ui/fields/dropdown'

/**
 * `keys()` gives an iterator, so it is spread into an array before `map`. The id is the value of
 * the choice, and only the label is made for reading.
 */
const schemes = [...colorSchemes.keys()].map(id => ({ value: id, label: getDisplayNameFromId(id) }))
const pairings = Object.entries(fontPairings).map(([value, { name }]) => ({ value, label: name }))

/** In a browser a picture of the app has an address, as her photo does. */
const photo: string = require('@/assets/images/icon.png').uri

/**
 * Everything that can be left out is null or an empty list; only the two links remain.
 */
const empty: BusinessCardData = {
  fullName: null,
  username: null,
  avatarUrl: null,
  jobTitle: null,
  bio: null,
  profileLink: 'https://orvi.example/',
  displayLink: 'orvi.example/',
  businessAddress: null,
  portfolioImages: [],
  businessHoursSummary: null,
}

/**
 * Short texts and a single portfolio image, with each field filled.
 */
const usual: BusinessCardData = {
  fullName: 'Maya Torres',
  username: 'mayatorres',
  avatarUrl: photo,
  jobTitle: 'Hair stylist',
  bio: 'Soft colour and easy cuts for curls.',
  profileLink: 'https://orvi.example/mayatorres',
  displayLink: 'orvi.example/mayatorres',
  businessAddress: 'Austin, TX',
  portfolioImages: [{ image_url: photo, caption: null }],
  businessHoursSummary: 'Mon–Fri 9am – 5pm',
}

/**
 * Kept on its own because the long example uses it three times, and both links have to end in the
 * same name.
 */
const username = 'maximiliana.featherstonehaugh.washington'

/**
 * The bio is one sentence three times over. The four images are the same photo, with `?1` to `?4`
 * added so that no two have the same address.
 */
const long: BusinessCardData = {
  fullName: 'Maximiliana Featherstonehaugh-Washington',
  username,
  avatarUrl: photo,
  jobTitle: 'Master colourist and extension specialist',
  bio: 'Soft colour and easy cuts for curls of every kind, with time for a long talk and a good coffee. '.repeat(
    3,
  ),
  profileLink: `https://orvi.example/${username}`,
  displayLink: `orvi.example/${username}`,
  businessAddress: 'Rancho Santa Margarita, California',
  portfolioImages: [1, 2, 3, 4].map(place => ({ image_url: `${photo}?${place}`, caption: null })),
  businessHoursSummary: 'Mon–Sat 10:30am – 12:30pm',
}

/**
 * The names become part of each card's key and `testID`, as in the template's id followed by
 * "long", so renaming one changes those ids. Their order here is the order of the cards within a
 * template.
 */
const examples = { usual, long, empty }

/** The fronts of all business cards: as most are, with as much as fits, and with nothing given. */
export function BusinessCardParts() {
  const [scheme, setScheme] = useState('light')
  const [pairing, setPairing] = useState('default')
  // Worked out once from the window's width and spread into each card, so all cards have the same
  // size and follow when the window is resized.
  const size = getCardDimensions(useWindowDimensions().width)
  return (
    <>
      <Dropdown label="Colours" options={schemes} value={scheme} onChange={id => setScheme(id)} />
      <Dropdown label="Fonts" options={pairings} value={pairing} onChange={id => setPairing(id)} />
      <PageLook colors={getColorSchemeById(scheme)} fontPairing={pairing}>
        <View style={styles.cards}>
          {BUSINESS_CARD_TEMPLATES.map(({ id, component: Card }) =>
            Object.entries(examples).map(([kind, data]) => (
              <View key={`${id} ${kind}`} testID={`${id} ${kind}`}>
                <Card data={data} {...size} />
              </View>
            )),
          )}
        </View>
      </PageLook>
    </>
  )
}

const styles = StyleSheet.create({ cards: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.l } })
