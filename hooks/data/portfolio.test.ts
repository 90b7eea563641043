/*
 * Checks the dates that `addPhotos` gives to new photos. The server calls are mocked, and the
 * dates are read from what `savePortfolioImages` received.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { savePortfolioImages } from '@/services/page/portfolio'
import { addPhotos, portfolioQuery } from './portfolio'
import { queryClient } from './query-client'

vi.mock('@/platform/alert')
vi.mock('@/platform/photo-size/fetch-ahead')
vi.mock('@/services/page/portfolio', () => ({ savePortfolioImages: vi.fn() }))
vi.mock('../use-refresh-on-return', () => ({}))
vi.mock('./user', () => ({}))

afterEach(() => vi.useRealTimers())

// The newest stored photo is from 09:00. A clock at 10:00 is later, so it sets the first date; a
// clock one day behind loses to 09:00 plus 1 ms.
test.each([
  ['right', '2030-05-14T10:00:00.000Z', ['2030-05-14T10:00:00.000Z', '2030-05-14T10:00:00.001Z']],
  ['slow', '2030-05-13T10:00:00.000Z', ['2030-05-14T09:00:00.001Z', '2030-05-14T09:00:00.002Z']],
])('new photos come first, the last one in front, if her clock is %s', async (_, now, dates) => {
  vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] })
  const newest = { id: 1, created_at: '2030-05-14T09:00:00+00:00' }
  // With a cached list, `addPhotos` has nothing to fetch.
  queryClient.setQueryData(portfolioQuery('ana').queryKey, [newest] as never)
  vi.mocked(savePortfolioImages).mockResolvedValue([])
  const photos = ['a', 'b'].map(name => ({ image_url: name, draft_key: name }))
  await addPhotos('ana', photos, {} as never)
  expect(vi.mocked(savePortfolioImages).mock.lastCall?.[1].map(({ created_at }) => created_at)).toEqual(dates)
})
