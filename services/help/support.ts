import type { UnknownRecord } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'

const operation = operationsOf('support')

/** Only the status of a refusal is logged, because the server's words may repeat what she has typed. */
const send = async (path: string, body: UnknownRecord): Promise<void> => {
  await callMakerApi(path, { body, statusOnly: true, describe: () => undefined })
}

export type HelpRequest = { name: string; email: string; message: string }

/** Writes to the maker's support team, which answers by e-mail. */
export const sendHelpRequest = (userId: string, { name, email, message }: HelpRequest): Promise<void> =>
  operation('sendHelpRequest', { userId }, () =>
    send('/support/help-request', {
      email: email.trim(),
      bugs: `[From: ${name.trim()}]\n${message.trim()}`,
    }),
  )

export type AffiliateApplication = {
  name: string
  age: string
  /** Both usernames start with "@". */
  instagramUsername: string
  tiktokUsername: string
}

const applied = 'affiliateApplicationSubmitted'

export const applyAsAffiliate = (userId: string, application: AffiliateApplication): Promise<void> =>
  operation('applyAsAffiliate', { userId }, async () => {
    await send('/support/ambassador', application)
    await writeEntry(applied, true)
  })

/** As far as this phone knows. */
export const hasAppliedAsAffiliate = async (): Promise<boolean> => (await readEntry(applied)) === true
