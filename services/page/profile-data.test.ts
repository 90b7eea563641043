/*
 * Checks when `toProfileData` turns an address or a week into null.
 */
import { expect, test } from 'vitest'
import { DAYS_OF_WEEK, newDay } from '@/utils/weekly-hours'
import { toProfileData } from './profile-data'

/**
 * The flag is true on purpose: only text counts, so a boolean must not make the address look
 * filled in.
 */
const address = {
  street_address: '',
  apartment_suite: '',
  city: '',
  state: '',
  postal_code: '',
  country: '',
  hide_street_address: true,
}
const week = (monday: typeof newDay | null) =>
  Object.fromEntries(DAYS_OF_WEEK.map(day => [day, day === 'Monday' ? monday : null])) as Record<
    (typeof DAYS_OF_WEEK)[number],
    typeof newDay | null
  >

test('an address without text and a week without an open day count as none', () => {
  expect(toProfileData({ address, hours: week(null) })).toMatchObject({
    businessAddress: null,
    businessHours: null,
  })
  // One field with text is enough, and the address then comes through whole, empty fields
  // included.
  const city = { ...address, city: 'Oakland' }
  expect(toProfileData({ address: city, hours: week(newDay) })).toMatchObject({
    businessAddress: city,
    businessHours: { Monday: newDay, Tuesday: null },
  })
})
