/*
 * Puts the form for the booking window, notice, approval and payment rules into a BookingSheet,
 * which loads the values, holds the changes and saves them.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { BookingSettings } from './booking-settings'
import { BookingSheet } from './booking-sheet'

export const BookingDetailsScreen = () => (
  <BookingSheet title="Booking Settings">
    {(preferences, change) => (
      <View style={styles.form}>
        <BookingSettings preferences={preferences} onUpdate={change} />
      </View>
    )}
  </BookingSheet>
)

const styles = StyleSheet.create({ form: { paddingTop: spacing.xl } })
