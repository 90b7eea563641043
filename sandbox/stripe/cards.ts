import type { DataService } from '../data-service'

const worksOnce = '4000000000000341'

/** The test cards that are refused. Every other number works. */
const refusals: Record<string, string> = {
  '4000000000000002': 'Your card was declined.',
  '4000000000009995': 'Your card has insufficient funds.',
}

export const digitsOf = (typed: unknown) => String(typed ?? '').replace(/\D/g, '')

/** Why a card that is typed in can't pay; undefined if it can. */
export function refusalOfCard(number: string): string | undefined {
  if (!/^\d{13,19}$/.test(number)) return 'Your card number is incomplete.'
  return refusals[number]
}

export type Cards = ReturnType<typeof createCards>

/** The cards kept for later charges: one for each client of a professional, and one of her own. */
export function createCards({ sql }: DataService) {
  return {
    async keep(userId: string, clientId: number | null, number: string) {
      await sql.query(
        `insert into sandbox.cards (user_id, client_id, number) values ($1, $2, $3)
         on conflict (user_id, client_id) do update set number = excluded.number`,
        [userId, clientId, number],
      )
    },

    /**
     * Charges a saved card. If a client has never paid with one, her name decides: "Declined" has a card that is
     * refused, "Nocard" has none, and everybody else's works. The professional has no card until she has paid with
     * it.
     */
    async charge(userId: string, clientId: number | null, name = '') {
      const { rows } = await sql.query<{ number: string }>(
        'select number from sandbox.cards where user_id = $1 and client_id is not distinct from $2',
        [userId, clientId],
      )
      const number = rows[0]?.number
      if (!number && (clientId === null || name.includes('Nocard')))
        return { attempted: false, error: 'There is no saved card.' }
      const isDeclined = number ? number === worksOnce : name.includes('Declined')
      const error = isDeclined ? 'Your card was declined.' : refusalOfCard(number ?? '4242424242424242')
      return { attempted: true, error: error ?? null }
    },
  }
}
