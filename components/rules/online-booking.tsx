import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing, touchSize } from '@/constants/layout'
import { bookingPreferencesQuery } from '@/hooks/data/booking-rules'
import { useUserId } from '@/hooks/data/user'
import { useRecent } from '@/hooks/use-settings'
import type { FeatherName } from '../ui/button'
import { FormScreen } from '../ui/form-screen'
import { Pressable } from '../ui/pressable'
import { SettingsWait } from '../ui/settings-page'
import { ThemedText } from '../ui/themed-text'
import { findStrategy } from './scheduling'
import { counted } from './wording'

const folder = '/main/dashboard/customize-profile/online-booking'

/** How clients may book her, in sentences. */
export function OnlineBookingScreen() {
  const top = useHeaderHeight()
  const preferences = useRecent(bookingPreferencesQuery(useUserId()))
  const rules = preferences.data
  if (!rules) return <SettingsWait reads={[preferences]} failure="Failed to load booking preferences" />

  const { advance_booking_months: months, advance_booking_time: hours, time_slot_interval: interval } = rules
  return (
    <FormScreen top={top}>
      <Section title="Online Booking" onEdit={() => router.push(`${folder}/booking-details`)}>
        <Rule icon="check-circle">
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
        <Rule icon="credit-card">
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
        <Rule icon="calendar">
          Clients can book up to <Strong>{counted(months, 'month')}</Strong> in advance
        </Rule>
        <Rule icon="clock">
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
      <Section title="Scheduling Strategy" onEdit={() => router.push(`${folder}/booking-strategy-details`)}>
        <Rule icon="clock">{findStrategy(rules.scheduling_strategy)?.description}</Rule>
        <Rule icon="layers">
          Show time slot intervals of{' '}
          <Strong>{interval === 'service' ? 'service duration' : `${interval} minutes`}</Strong>
        </Rule>
      </Section>
    </FormScreen>
  )
}

const Section = ({ title, onEdit, children }: PropsWithChildren<{ title: string; onEdit(): void }>) => (
  <View style={styles.section}>
    <View style={styles.top}>
      <ThemedText role="heading" style={styles.title}>
        {title}
      </ThemedText>
      <Pressable label={`Edit ${title}`} haptic onPress={onEdit} style={styles.edit}>
        <ThemedText style={styles.editText}>Edit</ThemedText>
      </Pressable>
    </View>
    {children}
  </View>
)

const Rule = ({ icon, children }: PropsWithChildren<{ icon: FeatherName }>) => (
  <View style={styles.rule}>
    <Feather name={icon} size={18} color={Colors.primary} style={styles.icon} />
    <ThemedText style={styles.sentence}>{children}</ThemedText>
  </View>
)

const Strong = ({ children }: PropsWithChildren) => (
  <ThemedText style={[styles.words, styles.strong]}>{children}</ThemedText>
)

const styles = StyleSheet.create({
  section: {
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingBottom: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.m },
  title: { flexShrink: 1, fontSize: fontSize.text, lineHeight: 22, fontWeight: '700' },
  edit: { minWidth: touchSize, minHeight: touchSize, alignItems: 'flex-end', justifyContent: 'center' },
  editText: { fontSize: fontSize.body, lineHeight: 20, fontWeight: '600', color: Colors.primaryDark },
  rule: { flexDirection: 'row', gap: spacing.m },
  icon: { marginTop: 2 },
  sentence: { flex: 1, fontSize: fontSize.body, lineHeight: 22, color: Colors.textSecondary },
  words: { fontSize: fontSize.body, lineHeight: 22 },
  strong: { fontWeight: '700', color: Colors.textPrimary },
})
