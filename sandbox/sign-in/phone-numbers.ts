/*
 * Keeps the phone numbers of accounts and proves them by code. A number is added, usually
 * unverified, then `prepare` sends a code and `attempt` checks it, with the number's id as the
 * code's purpose. Only a verified number blocks others from adding it, and only a verified one can
 * become primary.
 */
import { randomUUID } from 'node:crypto'
import type { DataService } from '../data-service'
import type { Codes } from './codes'
import { refusal } from './refusals'

type PhoneNumber = { id: string; phone_number: string; is_verified: boolean }

/** As the app reads it. */
const describe = ({ id, phone_number, is_verified }: PhoneNumber) => ({
  id,
  phoneNumber: phone_number,
  verification: { status: is_verified ? 'verified' : 'unverified' },
})

export type PhoneNumbers = ReturnType<typeof createPhoneNumbers>

/** The phone numbers of all accounts. Every call names an account and reaches only that account's numbers. */
export function createPhoneNumbers({ sql }: DataService, codes: Codes) {
  // Another account's number is refused just like one that doesn't exist, so the answer doesn't
  // reveal it.
  async function find(userId: string, id: string): Promise<PhoneNumber> {
    const { rows } = await sql.query<PhoneNumber>(
      'select id, phone_number, is_verified from sandbox.phone_numbers where user_id = $1 and id = $2',
      [userId, id],
    )
    if (!rows[0]) throw refusal('notFound')
    return rows[0]
  }

  async function findUnverified(userId: string, id: string) {
    const number = await find(userId, id)
    if (number.is_verified) throw refusal('verifiedAlready')
    return number
  }

  // Counts verified numbers only: somebody who merely typed a number in doesn't keep its owner
  // from adding it.
  const isTaken = async (phoneNumber: string) => {
    const { rows } = await sql.query(
      'select from sandbox.phone_numbers where phone_number = $1 and is_verified',
      [phoneNumber],
    )
    return rows.length > 0
  }

  return {
    async ofAccount(userId: string) {
      const { rows } = await sql.query<PhoneNumber & { is_primary: boolean }>(
        `select id, phone_number, is_verified, is_primary from sandbox.phone_numbers
         where user_id = $1 order by created_at`,
        [userId],
      )
      return {
        primaryPhoneNumberId: rows.find(({ is_primary }) => is_primary)?.id ?? null,
        phoneNumbers: rows.map(describe),
      }
    },

    async add(userId: string, phoneNumber: string, isVerified = false) {
      // Takes +1 and ten digits without spaces or dashes. Both groups of three must start with 2
      // to 9, so the area code 212 passes and 112 doesn't.
      if (!/^\+1([2-9]\d\d){2}\d{4}$/.test(phoneNumber)) throw refusal('badPhoneNumber')
      if (await isTaken(phoneNumber)) throw refusal('takenPhoneNumber')
      const { rows } = await sql.query<PhoneNumber>(
        `insert into sandbox.phone_numbers (id, user_id, phone_number, is_verified) values ($1, $2, $3, $4)
         on conflict do nothing returning id, phone_number, is_verified`,
        [`idn_${randomUUID()}`, userId, phoneNumber, isVerified],
      )
      // The insert returns no row when it meets a conflict, which covers a number taken after the
      // check above.
      if (!rows[0]) throw refusal('takenPhoneNumber')
      return describe(rows[0])
    },

    /** Texts a code to this number. */
    async prepare(userId: string, id: string) {
      const number = await findUnverified(userId, id)
      await codes.send(id, number.phone_number)
      return describe(number)
    },

    async attempt(userId: string, id: string, code: string) {
      const number = await findUnverified(userId, id)
      await codes.check(id, number.phone_number, code)
      // Another account may have verified the same number since this one was added, so the update
      // tests for that itself. No changed row means the number is taken, even though the code was
      // right.
      const { affectedRows } = await sql.query(
        `update sandbox.phone_numbers set is_verified = true
         where id = $1 and not exists (select from sandbox.phone_numbers where phone_number = $2 and is_verified)`,
        [id, number.phone_number],
      )
      if (!affectedRows) throw refusal('takenPhoneNumber')
      return describe({ ...number, is_verified: true })
    },

    async makePrimary(userId: string, id: string) {
      if (!(await find(userId, id)).is_verified) throw refusal('notVerified')
      // Sets the flag on all the account's numbers at once, true for this id and false for the
      // rest, so the old primary is cleared in the same step.
      await sql.query('update sandbox.phone_numbers set is_primary = (id = $2) where user_id = $1', [
        userId,
        id,
      ])
    },
  }
}
