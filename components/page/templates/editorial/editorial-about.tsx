/*
 * Stacks the closing blocks of the editorial page: the bio, the location, the policies and the
 * opening hours. Cards painted in the accent colour alternate with windows through which the
 * wallpaper shows, and scalloped edges in the accent colour join the two. Block adjusts the
 * primary and secondary colours for what is inside it, so it matters whether a component reads its
 * colours outside or inside a Block. Location and hours are left out without data, while the
 * policies are always there.
 */
import { StyleSheet, View } from 'react-native'
import type { PolicyTexts } from '@/services/page/profile-data'
import { type BusinessHoursMap, DAYS_OF_WEEK } from '@/utils/weekly-hours'
import { addressLines } from '../../content/address'
import { formatHours } from '../../content/hours'
import { usePageLook } from '../../look/page-look'
import { Block, type SectionProps } from './block'
import { MapEmbed } from './map-embed'
import { ScallopEdge } from './scallop-edge'
import { SectionTitle, Words } from './texts'

/** Who she is, where and when to find her, and what she asks of her clients. */
export function EditorialAbout({
  bio,
  businessAddress,
  businessHours,
  policies,
  isFirstSection,
}: SectionProps) {
  // An empty list means that there is no address to show, and the whole location block is dropped.
  const address = addressLines(businessAddress, 'editorial')
  // Only a later section gets rounded upper corners. The first one continues the card above it,
  // and rounding would break that join.
  return (
    <View>
      <Block ground="accent" style={[styles.card, !isFirstSection && styles.rounded]}>
        <SectionTitle id="about">ABOUT ME</SectionTitle>
        {bio && (
          <Words face="italic" color="secondary" style={styles.bio}>
            {bio}
          </Words>
        )}
      </Block>
      {address.length > 0 && <Location address={address} />}
      <Policies policies={policies} />
      {businessHours && <Hours week={businessHours} />}
    </View>
  )
}

/**
 * The first line is set larger and in italics, the others small. Each line serves as its own React
 * key, so the lines are expected to differ.
 */
function Location({ address }: { address: string[] }) {
  // Block replaces only primary and secondary, so accent is the same outside and inside it. It has
  // to match the neighbouring cards, whose edge the scallops continue.
  const { accent } = usePageLook().colors
  // As a window, the block doesn't paint its ground. "background" is still needed, because the
  // readable word colours are picked against it.
  return (
    <Block ground="background" isWindow>
      <ScallopEdge direction="up" scallopsColor={accent} />
      <View style={styles.window}>
        <BlockTitle>LOCATION</BlockTitle>
        <View style={styles.location}>
          <View style={styles.address}>
            {address.map((line, place) =>
              place === 0 ? (
                <Words key={line} face="mediumItalic" style={[styles.firstLine, styles.centred]}>
                  {line}
                </Words>
              ) : (
                <Words key={line} color="secondary" style={[styles.small, styles.centred]}>
                  {line}
                </Words>
              ),
            )}
          </View>
          <MapEmbed addressLines={address} />
          <Words color="secondary" style={[styles.small, styles.centred, styles.hint]}>
            Tap to open in Maps
          </Words>
        </View>
      </View>
      <ScallopEdge direction="down" scallopsColor={accent} />
    </Block>
  )
}

function Policies({ policies }: { policies: PolicyTexts | null }) {
  // Read outside the Block, so the borders use the page's own secondary colour, while the words
  // inside get the one adjusted to the accent ground.
  const { secondary } = usePageLook().colors
  // Missing and empty texts are filtered out. The deposits entry has a fixed text, so the list is
  // never empty, even when policies is null.
  const entries = [
    { title: 'Late Arrival', text: policies?.late_policy },
    { title: 'Cancellation', text: policies?.cancellation_policy },
    { title: 'No-Show', text: policies?.no_show_policy },
    { title: 'Deposits', text: 'Deposits may be required to secure appointments.' },
  ].filter(({ text }) => text)
  return (
    <Block ground="accent" style={styles.card}>
      <BlockTitle color="secondary">POLICIES</BlockTitle>
      <View style={styles.policies}>
        {entries.map(({ title, text }) => (
          <View key={title} style={[styles.policy, { borderColor: secondary }]}>
            <Words face="mediumItalic" style={styles.policyTitle}>
              {title}
            </Words>
            <Words color="secondary" style={styles.policyText}>
              {text}
            </Words>
          </View>
        ))}
      </View>
    </Block>
  )
}

function Hours({ week }: { week: BusinessHoursMap }) {
  // These come from outside the Block and so aren't adjusted. The suffixes add opacity to
  // six-digit hex colours: E6 is 90% for the panel, and 14 is about 8% for the border and the
  // dividers.
  const { accent, background, primary } = usePageLook().colors
  // Each day gets a row, in the order of DAYS_OF_WEEK, with a divider above all but the first. A
  // day may have several periods, stacked at the right. Only the upper edge has scallops, as no
  // card follows this block.
  return (
    <Block ground="background" isWindow>
      <ScallopEdge direction="up" scallopsColor={accent} />
      <View style={styles.window}>
        <BlockTitle>HOURS</BlockTitle>
        <View style={[styles.week, { backgroundColor: `${background}E6`, borderColor: `${primary}14` }]}>
          {DAYS_OF_WEEK.map((day, place) => (
            <View key={day}>
              {place > 0 && <View style={[styles.divider, { backgroundColor: `${primary}14` }]} />}
              <View style={styles.day}>
                <Words face="mediumItalic" style={styles.firstLine}>
                  {day}
                </Words>
                <View style={styles.periods}>
                  {formatHours(week[day], 'editorial').map(period => (
                    <Words key={period} color="secondary" style={[styles.small, styles.right]}>
                      {period}
                    </Words>
                  ))}
                </View>
              </View>
            </View>
          ))}
        </View>
      </View>
    </Block>
  )
}

type BlockTitleProps = { color?: 'primary' | 'secondary'; children: string }

/**
 * Rendered inside a Block, so it reads the adjusted colours, and the line below it matches the
 * words at 30% opacity. The policies ask for secondary, and the windows keep the default.
 */
function BlockTitle({ color = 'primary', children }: BlockTitleProps) {
  const { colors } = usePageLook()
  return (
    <View style={[styles.blockTitle, { borderColor: `${colors[color]}4D` }]}>
      <Words role="heading" face="heading" color={color} style={styles.blockTitleText}>
        {children}
      </Words>
    </View>
  )
}

/**
 * The periods may shrink, so that long hours wrap within the row and don't push past the panel.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 32, paddingHorizontal: 20 },
  rounded: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  window: { paddingVertical: 32 },
  bio: {
    maxWidth: 288,
    alignSelf: 'center',
    paddingTop: 24,
    fontSize: 16,
    lineHeight: 28.8,
    textAlign: 'center',
  },
  blockTitle: { alignSelf: 'center', marginBottom: 32, paddingBottom: 8, borderBottomWidth: 1 },
  blockTitleText: { fontSize: 20, letterSpacing: 4, textAlign: 'center' },
  location: { gap: 20 },
  address: { gap: 6 },
  firstLine: { fontSize: 15, letterSpacing: 0.7 },
  small: { fontSize: 14, letterSpacing: 0.42 },
  hint: { fontSize: 13 },
  centred: { textAlign: 'center' },
  right: { textAlign: 'right' },
  policies: { gap: 8 },
  policy: { gap: 4, padding: 16, borderWidth: 1, borderRadius: 24 },
  policyTitle: { fontSize: 14, letterSpacing: 0.7 },
  policyText: { fontSize: 14, lineHeight: 22.4 },
  week: { gap: 12, padding: 24, borderWidth: 1, borderRadius: 24 },
  divider: { height: 1, marginVertical: 10 },
  day: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  periods: { flexShrink: 1, gap: 4 },
})
