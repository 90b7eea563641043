/** By which the client can pay a deposit that their card didn't pay. */
export type SentLink = {
  url: string
  /** False when the client got no e-mail, undefined when nobody knows. */
  isSent?: boolean
  isConfirmed: boolean
}

export const titleOf = ({ isSent }: SentLink) =>
  isSent ? 'Deposit Payment Link Sent' : 'Deposit Payment Link'

/** Says only what has happened. */
export function describeLink({ isSent, isConfirmed }: SentLink, clientName: string): string {
  const charge = `The card payment failed to go through, ${isConfirmed ? 'but the appointment is confirmed' : 'and the appointment is not confirmed yet'}`
  if (isSent)
    return `${charge}${isConfirmed ? ' and' : ', but'} we've sent an email to ${clientName} with the payment link.`
  const way = isSent === false ? 'Send this link to' : 'The deposit can be paid with this link by'
  return `${charge}. ${way} ${clientName}.`
}
