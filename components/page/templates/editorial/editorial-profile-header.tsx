/*
 * Draws the card that opens the page, from the name down to the buttons for the sections. Sizes
 * follow from one another: the length of the name and the block width give the name's size, which
 * gives that of the job title. The links are cut down to the social ones, whose names pick their
 * icons. The parts share no state and work everything out from the props on each render.
 */
import FontAwesome6 from '@expo/vector-icons/FontAwesome6'
import Ionicons from '@expo/vector-icons/Ionicons'
import { Image } from 'expo-image'
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import { editorialFontPairing } from '@/constants/page/font-pairings'
import { pickReadable } from '@/utils/page/overlay'
import { Pressable } from '../../../ui/buttons/pressable'
import { shownSections } from '../../content/sections'
import { FittedText } from '../../look/fitted-text'
import { usePageLook } from '../../look/page-look'
import { useFluidSize } from '../../look/use-fluid-size'
import { useScrollToSection } from '../../scrolling-page'
import type { TemplateProps } from '../template-props'
import { Block } from './block'
import { Words } from './texts'
import { useMaxFitSingleLine } from './use-max-fit-single-line'

type Props = TemplateProps & { showBottomRounded: boolean }

/** The cover: her name as large as it fits, her photo, and the ways to everything else. */
export function EditorialProfileHeader({ showBottomRounded, ...props }: Props) {
  const sized = useFluidSize()
  // A missing name becomes an empty string, which gets the smallest size, 14, and leaves out the
  // heading. The job title then falls to its own smallest size.
  const name = props.fullName ?? ''
  // Reckoned from the number of letters, not measured: ten letters in a block 347.1 wide give
  // 53.5.
  const nameSize = useMaxFitSingleLine({ text: name, minPx: 14, maxPx: 100 })
  // Half the name's size, held between 10 and 48. A name at 53.5 gives 26.75, one at 100 gives 48
  // instead of 50, and one at 14 gives 10 instead of 7. The lower bound also keeps the title's
  // minimumScale, 10 / titleSize, from rising above 1; that scale times the size comes to 10
  // whatever the name.
  const titleSize = Math.min(48, Math.max(10, 0.5 * nameSize))
  return (
    <Block
      ground="accent"
      style={[
        styles.card,
        showBottomRounded && styles.rounded,
        { paddingVertical: sized(0.04, 16, 32), paddingHorizontal: sized(0.03, 12, 24) },
      ]}
    >
      {name !== '' && (
        <FittedText
          hasTailRoom
          role="heading"
          font={editorialFontPairing.heading}
          minimumScale={0.5}
          style={[styles.name, { fontSize: nameSize, lineHeight: 1.05 * nameSize }]}
        >
          {name}
        </FittedText>
      )}
      {/* The letters grow with those of the name, so under a short one a usual title would be too long. */}
      <View style={[styles.jobTitle, { marginBottom: sized(0.02, 0, 24) }]}>
        <FittedText
          color="secondary"
          font={editorialFontPairing.italic}
          minimumScale={10 / titleSize}
          style={[styles.jobTitleText, { fontSize: titleSize, lineHeight: 1.18 * titleSize }]}
        >
          {props.jobTitle ?? ''}
        </FittedText>
      </View>
      <View style={[styles.portrait, { marginBottom: sized(0.04, 0, 8) }]}>
        {props.avatarUrl && (
          <Image
            source={props.avatarUrl}
            accessible
            accessibilityLabel={name}
            contentFit="cover"
            style={styles.photo}
          />
        )}
      </View>
      <SocialLinks {...props} />
      <Ways {...props} />
    </Block>
  )
}

/**
 * The keys must be lower case, since names are lowered before they are looked up.
 */
const glyphs = new Map<string, ComponentProps<typeof Ionicons>['name']>([
  ['instagram', 'logo-instagram'],
  ['pinterest', 'logo-pinterest'],
  ['facebook', 'logo-facebook'],
  ['tiktok', 'logo-tiktok'],
  ['snapchat', 'logo-snapchat'],
  ['youtube', 'logo-youtube'],
  ['linkedin', 'logo-linkedin'],
])

/** Networks that the other set of icons lacks. */
const brands = new Map([
  ['threads', 'threads'],
  ['twitter', 'x-twitter'],
  ['x', 'x-twitter'],
])

function SocialLinks({ links }: TemplateProps) {
  const sized = useFluidSize()
  const { secondary } = usePageLook().colors
  // A social link with an empty or missing name or url is dropped too. If nothing remains, the
  // whole row goes, along with its margin.
  const social = links.filter(({ section, name, url }) => section === 'social' && name && url)
  if (social.length === 0) return null
  return (
    <View style={[styles.social, { gap: sized(0.02, 6, 16), marginBottom: sized(0.02, 0, 8) }]}>
      {social.map(({ id, name, url }) => {
        // The filter has already dropped missing names, but the type still allows them, hence the
        // fallback.
        const network = name?.toLowerCase() ?? ''
        // The brands are asked first, then the glyphs, and a network in neither gets the globe.
        // "X" becomes 'x' and then 'x-twitter', while "Instagram" finds no brand and ends at
        // 'logo-instagram'.
        const brand = brands.get(network)
        return (
          <Pressable
            key={id}
            role="link"
            label={name || 'Link'}
            hitSlop={8}
            onPress={() => openTypedLink(url)}
            style={styles.socialLink}
          >
            {brand ? (
              <FontAwesome6 brand name={brand} size={20} color={secondary} />
            ) : (
              <Ionicons name={glyphs.get(network) ?? 'globe-outline'} size={20} color={secondary} />
            )}
          </Pressable>
        )
      })}
    </View>
  )
}

/** The buttons that lead to the sections. */
function Ways(props: TemplateProps) {
  const sized = useFluidSize()
  const scrollToSection = useScrollToSection()
  const { background, primary, secondary } = usePageLook().colors
  // "book" stands first and filled, outside the mapped list, so it shows even when there are no
  // sections. The others appear in the order that shownSections gives, and each id serves as key,
  // label and scroll target at once.
  return (
    <View style={[styles.ways, { gap: sized(0.015, 0, 8) }]}>
      <View style={[styles.way, { borderColor: primary, backgroundColor: primary }]}>
        <Words face="semiBoldItalic" style={[styles.wayText, { color: pickReadable(primary, background) }]}>
          book
        </Words>
      </View>
      {shownSections(props, 'editorial').map(id => (
        <Pressable
          key={id}
          label={id}
          pressedOpacity={0.8}
          onPress={() => scrollToSection(id)}
          style={[styles.way, { borderColor: secondary }]}
        >
          <Words face="italic" color="secondary" style={styles.wayText}>
            {id}
          </Words>
        </Pressable>
      ))}
    </View>
  )
}

/**
 * The portrait gets its size from its own width and aspect ratio, 300 wide making 360 high, so its
 * room stays even without a photo. The photo merely fills it, and the hidden overflow cuts it to
 * the round corners.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  rounded: { borderRadius: 16 },
  name: {
    letterSpacing: -0.005,
    textAlign: 'center',
    textTransform: 'uppercase',
  },
  jobTitle: { width: '75%' },
  jobTitleText: { letterSpacing: 0.01, textAlign: 'center', textTransform: 'lowercase' },
  portrait: { width: '80%', aspectRatio: 5 / 6, borderRadius: 16, overflow: 'hidden' },
  photo: { flex: 1 },
  social: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  socialLink: { minWidth: 40, minHeight: 28, alignItems: 'center', justifyContent: 'center' },
  ways: { width: '90%', paddingBottom: 12 },
  way: { minHeight: 32, justifyContent: 'center', borderWidth: 1, borderRadius: 20 },
  wayText: { fontSize: 14, textAlign: 'center' },
})
