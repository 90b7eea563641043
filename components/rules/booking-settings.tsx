/*
 * Shows four booking preferences as two switches and two dropdown tiles, and reports each touch to
 * onUpdate as a change of a single field. It keeps no state, so a switch or tile moves only when
 * the owner passes new preferences down. The tags, descriptions and tooltips are built from those
 * same values, so they change together with the controls.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import type { BookingPreferences } from '@/services/rules/preferences'
import type { DropdownOption } from '../ui/fields/dropdown'
import { SettingCard } from '../ui/forms/setting-card'
import { ChoiceTile } from './choice-tile'
import { HeroCard } from './hero-card'
import { SettingsSection } from './settings-section'
import { counted } from './wording'

/**
 * Values are whole months. A stored number that isn't listed, such as 4, has no label here, so the
 * tile also gets otherLabel, which is worded from the number itself.
 */
const monthOptions: DropdownOption<number>[] = [
  { value: 1, label: '1 month out', description: 'Short runway for pop-ups and promos' },
  { value: 2, label: '2 months out', description: 'Keeps the calendar tidy without surprises' },
  { value: 3, label: '3 months out', description: 'Balanced visibility for most teams' },
  { value: 6, label: '6 months out', description: 'Seasonal booking window' },
  { value: 12, label: '12 months out', description: 'Open the full year for planners' },
]

/**
 * Values are hours, also beyond one day: three days are 72. Zero is a real choice and not a
 * missing value, so the code compares with 0 where the wording has to differ.
 */
const noticeOptions: DropdownOption<number>[] = [
  { value: 0, label: 'No minimum', description: 'Allow same-day, last-minute bookings' },
  { value: 1, label: '1 hour', description: 'Quick prep time' },
  { value: 2, label: '2 hours', description: 'Buffer for travel and setup' },
  { value: 4, label: '4 hours', description: 'Keeps your day steady' },
  { value: 6, label: '6 hours', description: 'Half-day lock before start' },
  { value: 12, label: '12 hours', description: 'Overnight notice' },
  { value: 24, label: '24 hours', description: 'One full day to prepare' },
  { value: 48, label: '48 hours', description: 'Two-day lead time' },
  { value: 72, label: '72 hours', description: 'Three-day lead time' },
]

/**
 * The whole set comes in and only the touched field goes out. Switching on approval, for instance,
 * sends { auto_approve: true }, and the owner has to merge it with the rest.
 */
type Props = {
  preferences: BookingPreferences
  /** The owner may refuse a change, so the form only ever shows what it is given. */
  onUpdate(change: Partial<BookingPreferences>): void
}

/** When and how clients may book her online. */
export function BookingSettings({ preferences, onUpdate }: Props) {
  // Only these four fields are used. The same preferences also hold the scheduling strategy and
  // the slot interval, which this form neither shows nor changes.
  const { auto_approve, require_payment_info, advance_booking_months, advance_booking_time } = preferences
  // One wording serves the tag, the tooltip and the tile's otherLabel, so the three can't drift
  // apart.
  const months = counted(advance_booking_months, 'month')
  // Also made for 0 hours, but the tooltip then uses its own sentence, because "at least" with
  // zero hours would make no sense.
  const notice = counted(advance_booking_time, 'hour')
  return (
    <View style={styles.form}>
      <HeroCard
        icon="shield"
        eyebrow="Booking guardrails"
        title="Keep requests organized"
        text="Set how far out clients can book, require payment details, and choose if requests auto-confirm."
        tags={[
          auto_approve ? 'Instant approvals' : 'Manual review',
          require_payment_info ? 'Payment info required' : 'Payment optional',
          `${months} window`,
        ]}
      />
      <SettingsSection
        title="Automation"
        text="Control approvals and what clients must provide."
        badge={{ icon: 'calendar', text: 'Calendar control' }}
      >
        <SettingCard
          icon="credit-card"
          title="Require payment info"
          description="Gate requests behind card details to reduce no-shows."
          isEnabled={require_payment_info}
          onToggle={value => onUpdate({ require_payment_info: value })}
        />
        <SettingCard
          icon="zap"
          title="Auto approve bookings"
          tooltip="Instantly confirm new appointments or keep them in your review queue."
          description={
            auto_approve ? 'New bookings confirm right away.' : 'Keep requests pending until you approve.'
          }
          isEnabled={auto_approve}
          onToggle={value => onUpdate({ auto_approve: value })}
          style={styles.last}
        />
      </SettingsSection>
      <SettingsSection
        title="Booking window"
        text="Keep your calendar open just the right amount."
        badge={{ icon: 'clock', text: 'Timing' }}
      >
        <ChoiceTile
          label="Booking time limit"
          tooltip={`Clients can book up to ${months} in advance.`}
          hint="Let clients plan ahead without opening your entire calendar."
          options={monthOptions}
          value={advance_booking_months}
          otherLabel={months}
          maxDropdownHeight={320}
          maxDropdownWidth={320}
          onChange={value => onUpdate({ advance_booking_months: value })}
        />
        <ChoiceTile
          label="Minimum notice"
          tooltip={
            advance_booking_time === 0
              ? 'Clients can book right up until start time.'
              : `Clients must book at least ${notice} before the appointment.`
          }
          hint="Block last-minute chaos with a clear buffer."
          options={noticeOptions}
          value={advance_booking_time}
          otherLabel={notice}
          maxDropdownHeight={320}
          maxDropdownWidth={360}
          onChange={value => onUpdate({ advance_booking_time: value })}
        />
      </SettingsSection>
    </View>
  )
}

/**
 * The style called last belongs to the final card of a section. It removes the line below the
 * card, which would divide it from nothing, and its negative margin takes back spacing.m of room
 * at the section's end.
 */
const styles = StyleSheet.create({
  form: { gap: spacing.l },
  last: { marginBottom: -spacing.m, borderBottomWidth: 0 },
})
