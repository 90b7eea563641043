/*
 * Puts the booking rules into plain sentences, in one section for who can book and when and
 * another for how slots are offered. It changes nothing itself: each section's Edit button calls
 * back to the owner. Each sentence picks its wording from the rules passed in, so new rules show
 * up with the next render. The introduction mode adds subtitles, badges and dividing lines, and
 * leaves out the sentence about payment.
 */
import Feather from '@expo/vector-icons/Feather'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { BookingPreferences } from '@/services/rules/preferences'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { findStrategy } from './scheduling'
import { counted } from './wording'

type Props = {
  /**
   * The strategy is looked up by its stored value. If findStrategy finds none, its row keeps the
   * icon and has no sentence.
   */
  rules: BookingPreferences
  /**
   * Separate from onEditStrategy because the two sections are edited apart from each other.
   */
  onEditRules(): void
  onEditStrategy(): void
  /** She sees her rules for the first time. Shows the main ones at a glance, and nothing about payment cards yet. */
  isIntroduction?: boolean
}

/**
 * In the introduction the first section has three badges and three sentences. Otherwise it has no
 * badges and four sentences, the extra one being about payment. That sentence never gets a line
 * above it, since it appears only outside the introduction.
 */
export function BookingSummary({ rules, onEditRules, onEditStrategy, isIntroduction = false }: Props) {
  // Zero hours means no notice is needed and is worded separately in both the badge and the
  // sentence. The interval is either the word 'service', shown as "service duration", or a number
  // of minutes, so 30 reads "30 minutes".
  const { advance_booking_months: months, advance_booking_time: hours, time_slot_interval: interval } = rules
  // A fragment adds no view of its own, so the distance between the two sections is up to the
  // parent's layout.
  return (
    <>
      <Section
        title="Online Booking"
        subtitle={isIntroduction && 'Who can book you and how far out'}
        onEdit={onEditRules}
      >
        {isIntroduction && (
          <View style={styles.badges}>
            <ThemedText
              type="small"
              color="primaryDark"
              weight="500"
              style={[styles.badge, styles.highlighted]}
            >
              {rules.auto_approve ? 'Instant booking' : 'Requires approval'}
            </ThemedText>
            <ThemedText type="small" weight="500" style={styles.badge}>
              {counted(months, 'month')} out
            </ThemedText>
            <ThemedText type="small" weight="500" style={styles.badge}>
              {hours === 0 ? 'No advance notice' : `${counted(hours, 'hour')} notice`}
            </ThemedText>
          </View>
        )}
        <Rule hasLine={isIntroduction} icon="check-circle">
          {rules.auto_approve ? (
            <>
              Clients can book appointments <Strong>instantly</Strong>
            </>
          ) : (
            <>
              Clients must wait for you to <Strong>approve</Strong> their booking request
            </>
          )}
        </Rule>
        {!isIntroduction && (
          <Rule hasLine={isIntroduction} icon="credit-card">
            {rules.require_payment_info ? (
              <>
                Clients must <Strong>provide payment info</Strong> when booking
              </>
            ) : (
              <>
                Clients can book <Strong>without payment info</Strong>
              </>
            )}
          </Rule>
        )}
        <Rule hasLine={isIntroduction} icon="calendar">
          Clients can book up to <Strong>{counted(months, 'month')}</Strong> in advance
        </Rule>
        <Rule hasLine={isIntroduction} icon="clock">
          {hours === 0 ? (
            <>
              Clients can book <Strong>without advance notice</Strong>
            </>
          ) : (
            <>
              Clients must book at least <Strong>{counted(hours, 'hour')}</Strong> before start time
            </>
          )}
        </Rule>
      </Section>
      <Section
        title="Scheduling Strategy"
        subtitle={isIntroduction && 'Control slots and spacing'}
        onEdit={onEditStrategy}
      >
        <Rule hasLine={isIntroduction} icon="clock">
          {findStrategy(rules.scheduling_strategy)?.description}
        </Rule>
        <Rule hasLine={isIntroduction} icon="layers">
          Show time slot intervals of{' '}
          <Strong>{interval === 'service' ? 'service duration' : `${interval} minutes`}</Strong>
        </Rule>
      </Section>
    </>
  )
}

/**
 * The subtitle may be false so that callers can write a condition with && in place. False and
 * undefined both leave the line out.
 */
type SectionProps = PropsWithChildren<{ title: string; subtitle?: string | false; onEdit(): void }>

/**
 * The visible text of both buttons is just "Edit", so the label adds the title, as in "Edit Online
 * Booking", to tell them apart for a screen reader.
 */
const Section = ({ title, subtitle, onEdit, children }: SectionProps) => (
  <View style={styles.section}>
    <View style={styles.top}>
      <ThemedText role="heading" weight="700" style={styles.title}>
        {title}
      </ThemedText>
      <Pressable label={`Edit ${title}`} haptic onPress={onEdit} style={styles.edit}>
        <ThemedText type="body" color="primaryDark" weight="600">
          Edit
        </ThemedText>
      </Pressable>
    </View>
    {subtitle && (
      <ThemedText type="hint" style={styles.subtitle}>
        {subtitle}
      </ThemedText>
    )}
    {children}
  </View>
)

/** `hasLine` sets it apart from what is above. */
const Rule = ({ icon, hasLine, children }: PropsWithChildren<{ icon: FeatherName; hasLine: boolean }>) => (
  <View style={[styles.rule, hasLine && styles.lineAbove]}>
    <Feather name={icon} size={18} color={Colors.primary} style={styles.icon} />
    <ThemedText type="paragraph" style={styles.sentence}>
      {children}
    </ThemedText>
  </View>
)

/**
 * Stands inside the text of a Rule, where React Native lets nested text flow on in the same line.
 * The spaces around it have to be on the same source line as the words, because JSX drops line
 * breaks along with their indentation.
 */
const Strong = ({ children }: PropsWithChildren) => (
  <ThemedText type="body" color="textPrimary" weight="700">
    {children}
  </ThemedText>
)

/**
 * A section has no padding at the top, because the Edit button's minimum height already makes room
 * there. The subtitle's negative margin cancels the section's gap, which keeps it close under its
 * title. A badge gets its height from the line height of 28, and hiding the overflow clips its
 * background to the round corners. The sentence takes the remaining width, so long text wraps
 * beside the icon.
 */
const styles = StyleSheet.create({
  section: {
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingBottom: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.m },
  title: { flexShrink: 1 },
  subtitle: { marginTop: -spacing.m },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  badge: {
    paddingHorizontal: spacing.m,
    borderRadius: radius.m,
    lineHeight: 28,
    overflow: 'hidden',
    backgroundColor: Colors.backgroundTertiary,
  },
  highlighted: { backgroundColor: Colors.primaryLight },
  edit: { minWidth: touchSize, minHeight: touchSize, alignItems: 'flex-end', justifyContent: 'center' },
  rule: { flexDirection: 'row', gap: spacing.m },
  lineAbove: { paddingTop: spacing.m, borderTopWidth: 1, borderColor: Colors.borderLight },
  icon: { marginTop: 2 },
  sentence: { flex: 1 },
})
