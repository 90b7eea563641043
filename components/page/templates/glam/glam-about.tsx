/*
 * Builds the about section from cards: socials and location on the left, hours on the right, and
 * below them the biography and the policies. Each card picks what it needs from the same props,
 * and none keeps state. Missing data is met in two ways: socials and location stay and say that
 * there is nothing yet, while the biography and policy cards vanish.
 */
import Feather from '@expo/vector-icons/Feather'
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import type { PolicyTexts } from '@/services/page/profile-data'
import { DAYS_OF_WEEK } from '@/utils/weekly-hours'
import { Pressable } from '../../../ui/buttons/pressable'
import { addressLines, toMapLink } from '../../content/address'
import { formatHours } from '../../content/hours'
import { usePageLook } from '../../look/page-look'
import { isSocialNetwork, SocialIcon } from '../../social-icon'
import type { TemplateProps } from '../template-props'
import { Card, Section } from './surfaces'
import { Words } from './texts'

type Icon = ComponentProps<typeof Feather>['name']

/**
 * The order here is the order on the page. Each name is the key under which the text is looked up,
 * so it must match PolicyTexts, which the type enforces.
 */
const policies: [name: keyof PolicyTexts, title: string, icon: Icon][] = [
  ['cancellation_policy', 'Cancellations', 'x-circle'],
  ['deposit_policy', 'Deposits', 'credit-card'],
  ['no_show_policy', 'No Shows', 'user-x'],
  ['late_policy', 'Late Arrivals', 'clock'],
]

/** Where and when to find her, who she is, and what she asks of her clients. */
export function GlamAbout(props: TemplateProps) {
  // Either a job title or a biography is enough for the "Meet your" card. With only a biography
  // the title falls back to "Beauty Professional"; with only a title the card has a label and no
  // text. Hours may be missing altogether, and formatHours then gets undefined for each day.
  const { bio, jobTitle, businessHours } = props
  return (
    <Section title="About">
      <View style={styles.cards}>
        <View style={styles.columns}>
          <View style={[styles.column, styles.pair]}>
            <Socials {...props} />
            <Location {...props} />
          </View>
          <View style={styles.column}>
            <Card label="Hours" style={styles.week}>
              {DAYS_OF_WEEK.map(day => (
                <View key={day} style={styles.day}>
                  <Words face="semiBold" style={styles.dayName}>
                    {day.slice(0, 3)}
                  </Words>
                  <Words face="thin" alpha="CC" style={styles.hours}>
                    {formatHours(businessHours?.[day], 'glam').map(keepTimesWhole)}
                  </Words>
                </View>
              ))}
            </Card>
          </View>
        </View>
        {(jobTitle || bio) && (
          <Card label={<TwoFaces first="Meet your" second={jobTitle || 'Beauty Professional'} />}>
            {bio && (
              <Words alpha="CC" style={styles.text}>
                {bio}
              </Words>
            )}
          </Card>
        )}
        <Policies {...props} />
      </View>
    </Section>
  )
}

/** On a narrow phone the line breaks between two times, not before "PM". */
const keepTimesWhole = (hours: string) => hours.replace(/ (?=[AP]M)/g, '\u00a0')

/**
 * Returns a bare string beside a Words, so it has to be placed inside a text element, as React
 * Native allows no loose strings in a view. The explicit space is needed because JSX drops the
 * line break between the two.
 */
const TwoFaces = ({ first, second }: { first: string; second: string }) => (
  <>
    <Words face="thin" isSoft style={styles.first}>
      {first}
    </Words>{' '}
    {second}
  </>
)

function Socials({ links }: TemplateProps) {
  // Adding CC to a colour of six hex digits makes it 204 / 255, or 80%, opaque. The icons get it
  // this way to match the alpha of the words beside them.
  const { secondary } = usePageLook().colors
  // Goes by the name alone, whatever section the link is in, unlike the editorial cover, which
  // asks for 'social' as well.
  const social = links.filter(({ name }) => isSocialNetwork(name))
  return (
    <Card label="Socials" style={styles.socials}>
      {social.map(({ id, name, url }) => (
        <Pressable
          key={id}
          role="link"
          label={name ?? ''}
          onPress={() => openTypedLink(url)}
          style={styles.link}
        >
          <SocialIcon name={name} size={12} color={`${secondary}CC`} />
          <Words alpha="CC">{name}</Words>
        </Pressable>
      ))}
      {social.length === 0 && (
        <Words alpha="CC" style={styles.text}>
          No social links added yet.
        </Words>
      )}
    </Card>
  )
}

function Location({ businessAddress }: TemplateProps) {
  const { secondary } = usePageLook().colors
  // One list of lines serves three ends: joined by commas it is the button's label, joined by line
  // breaks it is the visible text, and as it stands it makes the map link. When it is empty there
  // is no button, just the notice.
  const address = addressLines(businessAddress, 'glam')
  return (
    <Card label="Location" style={styles.location}>
      {address.length > 0 ? (
        <Pressable
          role="link"
          label={address.join(', ')}
          onPress={() => openTypedLink(toMapLink(address, 'glam'))}
          style={styles.link}
        >
          <Feather name="map-pin" size={14} color={`${secondary}CC`} />
          <Words alpha="CC" style={[styles.text, styles.address]}>
            {address.join('\n')}
          </Words>
        </Pressable>
      ) : (
        <Words alpha="99" style={styles.text}>
          No address added yet.
        </Words>
      )}
    </Card>
  )
}

/**
 * The prop is renamed to texts, as it would otherwise hide the list of the same name above, which
 * is needed in the next step.
 */
function Policies({ policies: texts }: TemplateProps) {
  const { primary, secondary, accent } = usePageLook().colors
  // Keeps the entries that have a text, in their fixed order. Missing and empty texts are dropped
  // alike, and if there are no policies at all the list is empty.
  const written = policies.filter(([name]) => texts?.[name])
  // Returns before the card is made, so no empty "Booking Policies" card remains.
  if (written.length === 0) return null
  // Four stand two by two, fewer in one row.
  const isGrid = written.length === 4
  // The place counts within the written policies. With four, places 0 and 1 form the upper row and
  // glow in the accent, 2 and 3 the lower row and glow in the primary colour. With three or fewer
  // all of them glow in the accent. The 4D at the end makes the glow about 30% opaque.
  return (
    <Card label={<TwoFaces first="Booking" second="Policies" />} style={styles.policies}>
      {written.map(([name, title, icon], place) => (
        <View key={name} style={[styles.policy, isGrid ? styles.half : styles.share]}>
          <View
            style={[
              styles.circle,
              { borderColor: secondary, boxShadow: `0 0 8px ${isGrid && place > 1 ? primary : accent}4D` },
            ]}
          >
            <Feather name={icon} size={14} color={secondary} />
          </View>
          <Words face="thin" color="primary" style={styles.policyTitle}>
            {title}
          </Words>
          <Words alpha="CC" style={styles.text}>
            {texts?.[name]}
          </Words>
        </View>
      ))}
    </Card>
  )
}

/**
 * The policies wrap, so four at half the width make two rows of two, while fewer share one row
 * equally, none wider than 180. Hours and address may shrink, so long ones wrap inside their
 * column.
 */
const styles = StyleSheet.create({
  cards: { gap: 32 },
  columns: { flexDirection: 'row', gap: 20, paddingTop: 16 },
  column: { flex: 1 },
  pair: { gap: 24 },
  text: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  first: { fontSize: 15, textTransform: 'uppercase' },
  socials: { minHeight: 84 },
  location: { minHeight: 44 },
  link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  address: { flexShrink: 1 },
  week: { gap: 8 },
  day: { flexDirection: 'row', justifyContent: 'space-between', gap: 4 },
  dayName: { fontSize: 12, textTransform: 'uppercase' },
  hours: { flexShrink: 1, fontSize: 12, textAlign: 'right' },
  policies: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: 20 },
  policy: { alignItems: 'center', gap: 6, paddingHorizontal: 6 },
  half: { width: '50%' },
  share: { flex: 1, maxWidth: 180 },
  circle: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 16,
  },
  policyTitle: { fontSize: 12, textAlign: 'center', textTransform: 'uppercase' },
})
