import { Hono } from 'hono'
import { HTTPException } from 'hono/http-exception'
import type { DataService } from './data-service'
import { type CallerEnv, refuse } from './maker-api'
import type { SignInService } from './sign-in/service'

type Answers = {
  profileInfo?: { fullName?: string; bio?: string }
  experienceInfo?: { jobTitle?: string }
  businessInfo?: { username?: string }
  phoneNumber?: string
  phoneNumberId?: string
}

/** What to tell her when the database refuses her username, by the constraint that refused it. */
const usernameRefusals = new Map<unknown, [status: 409 | 422, message: string]>([
  ['users_username_key', [409, 'Username is already taken. Please choose another one.']],
  ['users_username_check', [422, 'Username can only contain letters, numbers, and hyphens.']],
])

/** The end of onboarding: her answers become her profile once the sign-in service has verified her number. */
export const onboardingRoutes = ({ sql }: DataService, { phoneNumbers }: SignInService) =>
  new Hono<CallerEnv>().post('/check-verification-status', async c => {
    const userId = c.get('userId')
    const { profileInfo, experienceInfo, businessInfo, phoneNumber, phoneNumberId } = c.get('body') as Answers

    const own = await phoneNumbers.ofAccount(userId)
    const number = own.phoneNumbers.find(({ id }) => id === phoneNumberId)
    if (number?.phoneNumber !== phoneNumber || number?.verification.status !== 'verified') {
      return refuse(c, 422, 'Phone number is not verified.')
    }
    const username = businessInfo?.username?.trim().toLowerCase() || null

    try {
      await sql.transaction(async tx => {
        // Her row may be missing, and a question that she didn't answer must change nothing. Once she has finished, an
        // old tab changes nothing either, and no row comes back.
        const { rows } = await tx.query<{ username: string | null }>(
          `insert into api.users as known (user_id, full_name, bio, job_title, username, phone_number, onboard)
           values ($1, $2, $3, $4, $5, $6, true)
           on conflict (user_id) do update set
             full_name = coalesce(excluded.full_name, known.full_name),
             bio = coalesce(excluded.bio, known.bio),
             job_title = coalesce(excluded.job_title, known.job_title),
             username = coalesce(excluded.username, known.username),
             phone_number = excluded.phone_number,
             onboard = true
           where not known.onboard
           returning username`,
          [userId, profileInfo?.fullName, profileInfo?.bio, experienceInfo?.jobTitle, username, phoneNumber],
        )
        if (!rows[0]) return
        if (!rows[0].username) throw new HTTPException(422, { message: 'Please choose a username first.' })
        await tx.query(
          `insert into api.professionals (user_id, job_title) select user_id, job_title from api.users
           where user_id = $1 and job_title is not null
           on conflict (user_id) do update set job_title = excluded.job_title`,
          [userId],
        )
      })
    } catch (error) {
      const refusal = usernameRefusals.get((error as { constraint?: string }).constraint)
      if (!refusal) throw error
      return refuse(c, ...refusal)
    }
    return c.json({ status: 'verified' })
  })
