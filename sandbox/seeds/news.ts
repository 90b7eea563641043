/*
 * Inserts news items that differ in their state, and marks some as read by the professional. The
 * items are split into two inserts because `news_reads` needs the ids of the read ones, which just
 * the second insert asks the database to return. Dates count back from the shared `now`, so the
 * items keep their age whenever the seed is laid.
 */
import { subDays } from 'date-fns'
import type { Studio } from './shared'

/**
 * Markdown with three levels of headings, both kinds of lists and a quote. The two lines under the
 * title form one paragraph, since a single line break does not end it.
 */
const body = `# Your regulars, every month
A membership bills your client by itself
and gives her credits to spend with you.

## How to start
1. Choose a price and how often it is billed.
2. Choose the services that credits pay for.
3. Tell your regulars about it.

### Good to know
- One credit is worth one dollar.
- Members can cancel at any time.

> My chair is never empty on Tuesdays anymore.`

/** Four items that she sees, two of which she has read, and two that stay hidden. */
export async function seedNews({ server, userId, now, insert }: Studio) {
  const daysAgo = (days: number) => subDays(now, days).toISOString()
  // The last two entries are hidden for different reasons: one ended 30 days ago, and the other is
  // not published. A `cta_route` may be a path within the app or a full web address.
  await insert('news_items', [
    {
      title: 'Memberships are here',
      subtitle: 'Steady income from your regulars',
      category: 'Feature',
      accent_hex: '#758BFD',
      summary: 'Let clients subscribe to what they book anyway, and know what next month brings.',
      body,
      cta_label: 'Create a membership',
      cta_route: '/main/dashboard/customize-profile/services/membership-create',
      published_at: daysAgo(2),
      priority: 1,
    },
    {
      title: 'Getting ready for the busy season',
      summary: 'Five habits of professionals whose books are always full.',
      category: 'Tips',
      body: 'Open your calendar early, and let your regulars book first.',
      cta_label: 'Read the article',
      cta_route: 'https://example.com/busy-season',
      published_at: daysAgo(9),
    },
    {
      title: 'The holiday hours planner',
      body: 'Plan ahead.',
      published_at: daysAgo(90),
      ends_at: daysAgo(30),
    },
    { title: 'Something new is coming', body: 'Not yet.', is_published: false },
  ])
  // This goes through `server` directly, because the result of the `insert` helper is typed as
  // unknown and gives no ids.
  const { data: read } = await server
    .from('news_items')
    .insert([
      {
        title: 'Business cards for your page',
        summary: 'Seven designs with your name, your photos and a code that leads to your page.',
        category: 'Feature',
        body: 'Swipe to the one you like, then share or save it. Its back shows the code.',
        cta_label: 'See your cards',
        cta_route: '/main/business-cards',
        published_at: daysAgo(14),
      },
      {
        title: 'A calmer calendar',
        category: 'Update',
        body: 'Breaks and time off now stand out less.',
        published_at: daysAgo(20),
      },
    ])
    .select('id')
    .throwOnError()
  await insert(
    'news_reads',
    read.map(({ id }) => ({
      news_item_id: id,
      user_id: userId,
      platform: 'android',
      app_version: '1.0.0',
    })),
  )
}
