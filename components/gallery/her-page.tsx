/*
 * Draws the page of the signed-in user as plain cards of text on her wallpaper, and below it
 * buttons that change its design. The settings of the template come first, since nothing is drawn
 * without them. Together with the profile data they become one set of props, from which the page
 * takes its colours, fonts, flags and contents. The buttons pass a design to changeDesign for the
 * same user, and a failure ends in an alert.
 */
import { StyleSheet, View } from 'react-native'
import { radius, spacing } from '@/constants/layout'
import { PROFILE_THEMES } from '@/constants/profile-themes'
import { useFirstDesign, useProfileData, useTemplateSettings } from '@/hooks/data/page'
import { changeDesign, useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import type { DesignFields } from '@/services/page/design'
import { getFirstDesign } from '@/services/page/first-design'
import { type Cents, cents, formatMoney, fromDollars } from '@/utils/money'
import { generatePaletteFromBase } from '@/utils/page/palette'
import { createSolidConfig } from '@/utils/page/wallpaper'
import { whyNot } from '@/utils/refusal'
import { formatShortSpan } from '@/utils/weekly-hours'
import { PageLook, usePageLook } from '../page/look/page-look'
import { PageText } from '../page/look/page-text'
import { WallpaperBackground } from '../page/look/wallpaper-background'
import { buildTemplateProps, type TemplateProps } from '../page/templates/template-props'
import { Button } from '../ui/buttons/button'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'

/** Her wallpaper with all that her page shows, and buttons that give the page another design. */
export function HerPageParts() {
  // All hooks stand above the early return, because React needs them to run in the same order at
  // each render.
  const userId = useUserId()
  useFirstDesign(userId)
  const settings = useTemplateSettings(userId)
  const { profileData, unread, isLoading, refetch } = useProfileData(userId)

  // An error only takes over the screen while the settings aren't ready. Without an error this
  // state counts as loading.
  if (!settings.settingsReady) {
    return settings.error ? <LoadFailed error={settings.error} onRetry={settings.refetch} /> : <Loading />
  }
  const { templateSettings } = settings
  // Missing profile data doesn't stop the page: it is drawn with what there is, and the names in
  // unread appear on a button that fetches again.
  const props = buildTemplateProps({
    templateId: templateSettings.templateId,
    isHers: true,
    serviceText: 'Beauty',
    profileData,
    unread,
    templateSettings,
  })
  return (
    <>
      <Page {...props} />
      {unread.length > 0 && (
        <Button
          kind="secondary"
          label={`Not read: ${unread.join(', ')}. Try again`}
          busy={isLoading}
          onPress={refetch}
        />
      )}
      <Designs userId={userId} />
    </>
  )
}

function Page(props: TemplateProps) {
  // The show flags decide which cards appear, whatever the lists hold. Prices come in two units:
  // services, packages and memberships in dollars, add-ons in cents, so a price of 25 and a
  // price_cents of 2500 print the same amount. A hidden street becomes false and is filtered out
  // with empty parts, so that no stray comma is left. A day without hours prints as closed.
  const { businessAddress: address, businessHours: hours, policies } = props
  return (
    <PageLook colors={props.colors} fontPairing={props.fontPairing}>
      <View style={styles.page}>
        <WallpaperBackground {...props} />
        <View>
          <PageText type="heading">{props.fullName}</PageText>
          <PageText type="subheading">{props.jobTitle}</PageText>
          <PageText>{props.bio}</PageText>
        </View>
        {props.showPortfolio && (
          <Card title="Portfolio" lines={props.portfolioImages.map(({ image_url }) => image_url)} />
        )}
        {props.showLinks && (
          <Card title="Links" lines={props.links.map(({ name, url }) => `${name}: ${url}`)} />
        )}
        {props.showPricing && (
          <Card
            title="Pricing"
            lines={[
              ...[...props.services, ...props.packages, ...props.memberships].map(({ name, price }) =>
                priced(name, fromDollars(price)),
              ),
              ...props.addOns.map(({ name, price_cents }) => priced(name, cents(price_cents))),
            ]}
          />
        )}
        {props.showAbout && (
          <Card
            title="About"
            lines={[
              address
                ? [!address.hide_street_address && address.street_address, address.city, address.state]
                    .filter(Boolean)
                    .join(', ')
                : 'No address',
              ...Object.entries(hours ?? {}).map(
                ([day, open]) => `${day}: ${open ? formatShortSpan(open) : 'closed'}`,
              ),
              ...Object.values(policies ?? {}).filter(Boolean),
            ]}
          />
        )}
      </View>
    </PageLook>
  )
}

/**
 * Takes only Cents, so that a caller has to convert dollars before the price is printed.
 */
const priced = (name: string, price: Cents) => `${name}: ${formatMoney(price, { short: true })}`

/**
 * Must be rendered inside PageLook, because it takes its accent colour from there.
 */
function Card({ title, lines }: { title: string; lines: string[] }) {
  // A card without lines says 'None' instead of shrinking to an empty box. The lines are keyed by
  // place, since two of them may read the same.
  const { accent } = usePageLook().colors
  return (
    <View style={styles.section}>
      <PageText type="sectionHeader">{title}</PageText>
      <View style={[styles.card, { backgroundColor: accent }]}>
        {(lines.length ? lines : ['None']).map((line, place) => (
          <PageText key={place} color="secondary">
            {line}
          </PageText>
        ))}
      </View>
    </View>
  )
}

/**
 * Builds a design from one colour: the whole palette is derived from the background, and 'custom'
 * goes with it as the id of the scheme.
 */
const plain = (background: string): DesignFields => ({
  color_scheme_id: 'custom',
  custom_colors: generatePaletteFromBase(background),
  wallpaper_config: createSolidConfig(),
})

/**
 * The first designs of all profile themes, then two plain extremes, black and white, to see
 * whether text stays readable on both. The names become the keys of the buttons, so they have to
 * differ.
 */
const designs: [name: string, design: DesignFields][] = [
  ...PROFILE_THEMES.map(({ id, name }): [string, DesignFields] => [name, getFirstDesign(id)]),
  ['Black', plain('#000000')],
  ['White', plain('#FFFFFF')],
]

/**
 * The page above isn't told about a press. It gets the user's settings through its own hooks. A
 * rejected change is caught here, so that it shows as an alert and not as an unhandled rejection.
 */
const Designs = ({ userId }: { userId: string }) => (
  <View style={styles.designs}>
    {designs.map(([name, design]) => (
      <Button
        key={name}
        kind="secondary"
        label={name}
        onPress={() =>
          changeDesign(userId, design).catch(error =>
            showAlert('Error', whyNot(error, 'Could not save the design.')),
          )
        }
      />
    ))}
  </View>
)

const styles = StyleSheet.create({
  page: { gap: spacing.l, padding: spacing.l, borderRadius: radius.l, overflow: 'hidden' },
  section: { gap: spacing.xs },
  card: { padding: spacing.m, borderRadius: radius.m },
  designs: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
})
