/*
 * Lets her choose the scheduling strategy and the interval between slots inside a BookingSheet,
 * which owns loading, the draft and saving. Each choice calls change with only its own field, and
 * the sheet then calls this function again with the new values, so the tags in the hero card
 * follow a choice before it is saved. A strategy that findStrategy doesn't know gives an empty
 * tag, which HeroCard leaves out.
 */
import { StyleSheet } from 'react-native'
import { spacing } from '@/constants/layout'
import { ChoiceRows } from '../ui/fields/choice-rows'
import { BookingSheet } from './booking-sheet'
import { ChoiceTile } from './choice-tile'
import { HeroCard } from './hero-card'
import { findStrategy, formatInterval, intervals, strategies } from './scheduling'
import { SettingsSection } from './settings-section'

/** How her time is offered to clients, and in what steps. */
export const BookingStrategyDetailsScreen = () => (
  <BookingSheet title="Scheduling Strategy">
    {({ scheduling_strategy, time_slot_interval }, change) => (
      <>
        <HeroCard
          icon="sliders"
          eyebrow="Booking flow"
          title="Choose how requests flow"
          text="Pick a scheduling strategy and cadence so your calendar stays organized."
          tags={[findStrategy(scheduling_strategy)?.tag ?? '', formatInterval(time_slot_interval)]}
        />
        <SettingsSection title="Scheduling strategy" text="Decide how clients see and book your time.">
          <ChoiceRows
            label="Scheduling strategy"
            options={strategies}
            value={scheduling_strategy}
            haveArrows
            onChange={scheduling_strategy => change({ scheduling_strategy })}
            style={styles.strategies}
          />
        </SettingsSection>
        <SettingsSection
          title="Time slot interval"
          text="Control how often openings appear on your booking pages."
          badge={{ icon: 'clock', text: 'Cadence' }}
        >
          <ChoiceTile
            label="Current interval"
            hint="Applies to all booking views"
            options={intervals}
            value={time_slot_interval}
            onChange={value => change({ time_slot_interval: value })}
            maxDropdownHeight={150}
          />
        </SettingsSection>
      </>
    )}
  </BookingSheet>
)

/**
 * ChoiceRows gets its spacing from here, since the section's text stands directly above it.
 */
const styles = StyleSheet.create({ strategies: { gap: spacing.s, marginTop: spacing.m } })
