/*
 * Deletes a user's account and what hangs on it, in two stages. Her stored files go first, through
 * the storage API and outside the database transaction. One transaction then cancels the
 * memberships she provides, queues a message to each member who can be reached, deletes unpaid
 * payment links and clears the listed tables. An error in the second stage rolls back its database
 * changes, but the files stay deleted.
 */
import type { DataService } from '../data-service'
import type { Outbox } from '../outbox'

/**
 * A client whose membership ends. All fields can be null, so the message falls back to another way
 * of reaching the client and another greeting.
 */
type Member = { email: string | null; phone_number: string | null; full_name: string | null }

/**
 * The tables to clear, apart from those that her row in `users` takes with it. Payments received and clients'
 * subscriptions stay, for the books.
 */
const tables = [
  'api.users',
  'api.push_tokens',
  'api.client_lookups',
  'api.stripe_accounts',
  'api.user_balances',
  'api.text_texts',
  'api.notification_delivery_logs',
  'sandbox.accounts',
]

/**
 * Ends everything that runs in her name. If this fails half-way it can be called again, because her sign-in goes
 * last.
 */
export const createAccountDeletion =
  ({ sql, server }: DataService, outbox: Outbox) =>
  async (userId: string): Promise<void> => {
    // Files belong to the user whose id is their top folder: "u1/photos/a.jpg" is found for "u1".
    // They are grouped because each removal call works on one bucket.
    const { rows: files } = await sql.query<{ bucket_id: string; names: string[] }>(
      `select bucket_id, array_agg(name) as names from storage.objects
       where (storage.foldername(name))[1] = $1 group by bucket_id`,
      [userId],
    )
    for (const { bucket_id, names } of files) {
      const { error } = await server.storage.from(bucket_id).remove(names)
      // The storage client hands errors back instead of throwing them. Throwing here stops the
      // deletion before any table is touched, and the next run lists only the files that are left.
      if (error) throw error
    }

    await sql.transaction(async tx => {
      // Returns only memberships that this statement has just canceled, so members whose
      // membership had ended earlier hear nothing. Contact details from the link to this
      // professional win over the client's own, and `distinct` merges memberships that lead to the
      // same details.
      const { rows: members } = await tx.query<Member>(
        `with ended as (
           update api.membership_subscriptions set status = 'canceled', canceled_at = now()
           where provider_user_id = $1 and status <> 'canceled'
           returning provider_user_id, stripe_customer_id, client_id
         )
         select distinct coalesce(link.email, c.email) as email, c.phone_number,
           coalesce(nullif(link.full_name, ''), c.full_name) as full_name
         from ended
         left join api.membership_customers m using (provider_user_id, stripe_customer_id)
         join api.client_info c on c.client_id = coalesce(ended.client_id, m.client_id)
         left join api.client_beautician link on link.client = c.client_id and link.user_id = $1`,
        [userId],
      )
      // Has to be read before the loop at the end deletes the account row.
      const { rows: names } = await tx.query<{ full_name: string | null }>(
        'select full_name from sandbox.accounts where user_id = $1',
        [userId],
      )
      const professional = names[0]?.full_name || 'your beauty professional'
      for (const { email, phone_number, full_name } of members) {
        // E-mail is preferred, with a text to the phone number as second choice. A member with
        // neither is skipped, though the membership has still ended.
        const to = email || (phone_number && `+${phone_number}`)
        if (!to) continue
        const body = `Hi ${full_name || 'there'}, ${professional} no longer takes bookings here. Your membership has ended and you will not be charged again.`
        await outbox.add(
          {
            kind: email ? 'email' : 'text',
            to,
            subject: email ? 'Your membership has ended' : undefined,
            body,
          },
          tx,
        )
      }

      // An unpaid link becomes void when its payment is deleted.
      await tx.query(
        `with void as (delete from api.payments where user_id = $1 and not paid returning id)
         delete from api.deposits where payment_id in (select id from void)`,
        [userId],
      )
      // A table name can't be a bound parameter, so it is put into the text from the fixed list
      // above; the user id stays bound.
      for (const table of tables) await tx.query(`delete from ${table} where user_id = $1`, [userId])
    })
  }
