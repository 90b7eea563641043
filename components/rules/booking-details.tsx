import { BookingSettings } from './booking-settings'
import { BookingSheet } from './booking-sheet'

export const BookingDetailsScreen = () => (
  <BookingSheet title="Booking Settings">
    {(preferences, change) => <BookingSettings preferences={preferences} onUpdate={change} />}
  </BookingSheet>
)
