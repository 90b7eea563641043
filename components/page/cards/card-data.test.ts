/*
 * Checks what a business card says, starting from partial profile data. Each case goes through
 * `toProfileData` first, so the tests cover both steps together: defaults for what is left out,
 * then trimming and shortening for the card.
 */
import { expect, test, vi } from 'vitest'
import { toProfileData } from '@/services/page/profile-data'
import { type BusinessHoursMap, DAYS_OF_WEEK, type DayOfWeek } from '@/utils/weekly-hours'
import { toCardData } from './card-data'

// Vitest hoists this above the imports, so links are built with this address whatever the real
// settings are.
vi.mock('@/constants/settings', () => ({ settings: { publicSiteUrl: 'https://site.example' } }))

type Times = [start: string, end: string]

/**
 * Days left out become null, which means closed. The week follows `DAYS_OF_WEEK`, so the order in
 * which a case names its days has no effect.
 */
const toWeek = (open: Partial<Record<DayOfWeek, Times>>) =>
  Object.fromEntries(
    DAYS_OF_WEEK.map(day => {
      const times = open[day]
      return [day, times ? { start_time: times[0], end_time: times[1], breaks: [] } : null]
    }),
  ) as BusinessHoursMap

const nineToFive: Times = ['09:00', '17:00']

// The summary joins the first and last open day and takes the hours of the first. Tuesday and
// Sunday alone give "Tue–Sun" with Tuesday's hours, although the days between are closed.
test.each<[string | null, Partial<Record<DayOfWeek, Times>>]>([
  [
    'Mon–Fri 9am – 5pm',
    {
      Friday: ['10:00', '12:00'],
      Tuesday: nineToFive,
      Wednesday: nineToFive,
      Thursday: nineToFive,
      Monday: nineToFive,
    },
  ],
  ['Saturday 10am – 2:30pm', { Saturday: ['10:00', '14:30'] }],
  ['Tue–Sun 12:15am – 12pm', { Sunday: nineToFive, Tuesday: ['00:15', '12:00'] }],
  [null, {}],
])('a card says "%s"', (summary, open) =>
  expect(toCardData(toProfileData({ hours: toWeek(open) })).businessHoursSummary).toBe(summary),
)

/**
 * A street alone gives no place, so the last case below expects null.
 */
const noPlace = {
  street_address: '1 Main Street',
  apartment_suite: '',
  city: '',
  state: '',
  postal_code: '',
  country: '',
  hide_street_address: false,
}

test.each([
  ['Austin, TX', { city: 'Austin', state: 'TX' }],
  ['TX', { state: 'TX' }],
  ['Austin', { city: 'Austin ' }],
  [null, {}],
])('a card places her in "%s"', (place, address) => {
  const profile = toProfileData({ address: { ...noPlace, ...address } })
  expect(toCardData(profile).businessAddress).toBe(place)
})

test('a card has her link, also before she has a name there', () => {
  // A name of one space counts as missing, while the bio only loses its outer spaces.
  const profile = toProfileData({
    user: { username: 'maya', avatar_url: null, full_name: ' ', bio: ' Curls ' },
  })
  expect(toCardData(profile)).toMatchObject({
    fullName: null,
    bio: 'Curls',
    profileLink: 'https://site.example/maya',
    displayLink: 'site.example/maya',
  })
  // The second argument takes precedence over the profile's username.
  expect(toCardData(profile, 'maya.new').displayLink).toBe('site.example/maya.new')
  expect(toCardData(toProfileData({})).displayLink).toBe('site.example/')
})
