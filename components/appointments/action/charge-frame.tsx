/*
 * Draws the sheet that deposits and fees share and turns the outcome of a charge into its title,
 * button and failure window. The caller makes the charge and passes the outcome back in: undefined
 * before it has ended, a string once the client has paid, an object when it failed. The text
 * settings and balance are loaded here just for the failure window, and until they arrive texting
 * counts as off and the balance as 0.
 */
import { useQuery } from '@tanstack/react-query'
import type { ReactElement } from 'react'
import { openNewText } from '@/actions/phone-apps'
import { Colors } from '@/constants/colors'
import { textBalanceQuery, textSettingsQuery } from '@/hooks/data/texts'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import type { Attempts, ChargeKind, ChargeOutcome } from '@/services/appointments/charges'
import { withoutStandIn } from '@/services/appointments/notices'
import { type Cents, calculateProcessingFee, cents, type FeePreference, formatMoney } from '@/utils/money'
import type { SeenVisit } from '@/utils/visit-changes'
import { LinkField } from '../../ui/fields/link-field'
import { ChargeFailedModal } from '../links/charge-failed-modal'
import { type ActionButton, ActionFrame } from './action-frame'
import { FeeCard } from './fee-card'
import { Description, Note } from './note'
import type { Terms } from './terms'
import { words } from './words'

/** What has to be loaded before anything can be charged. */
export type Charge = {
  appointment: AppointmentRecord
  /** The appointment as it was when she opened this sheet. */
  seen: SeenVisit
  terms: Terms
  /** Undefined when her policy asks for none. */
  fee?: Cents
  preference: FeePreference
  attempts: Attempts
}

type Props = Omit<Charge, 'seen'> & {
  kind: ChargeKind
  /** How the charge made from this sheet ended. */
  outcome?: ChargeOutcome
  /**
   * Separate from `outcome`, because a fee may have been paid by an earlier attempt, before
   * anything is charged from this sheet.
   */
  isPaid: boolean
  banner?: ReactElement
  description: string
  secondary: ActionButton
  /**
   * The label and colour are missing because the frame sets them itself. Without an action the
   * sheet has no main button, as when fees are turned off.
   */
  action?: Pick<ActionButton, 'busy' | 'disabled' | 'onPress'>
}

/** The sheet that charges a client's saved card. If that fails, it offers a payment link. */
export function ChargeFrame({
  kind,
  appointment: { user_id: userId, client },
  terms,
  fee,
  preference,
  attempts: { unpaid },
  outcome,
  isPaid,
  banner,
  description,
  secondary,
  action,
}: Props) {
  const leave = useLeave()
  const settings = useQuery(textSettingsQuery(userId)).data
  const balance = useQuery(textBalanceQuery(userId)).data
  const { looks, button, name, nameForClient } = words[kind]

  const failure = typeof outcome === 'object' ? outcome : undefined
  // A failed deposit counts as tried in any case, a failed fee only if the outcome says so.
  const isTried = failure && (failure.isTried || kind === 'deposit')
  // A fee that failed with `isTried` false keeps the open look, as if nothing had been charged,
  // while a string outcome gives the charged look.
  const look = looks[isTried ? 'failed' : outcome && !failure ? 'charged' : 'open']
  // Without a fee this is worked out on 0, but the card that would show it is left out too.
  const processingFee = calculateProcessingFee(fee ?? cents(0), preference)
  const phone = withoutStandIn(client.phone)

  // An attempt for another amount ends this link, even from another window, so the stored link comes first.
  const link = unpaid?.payment_link?.trim() || failure?.paymentUrl || ''

  const sendLink = async () => {
    // The same total as on the fee card: a fee of 2500 and a processing fee of 100 make 2600
    // cents.
    const due = cents((fee ?? 0) + processingFee)
    try {
      await openNewText(phone, `Your ${nameForClient} of ${formatMoney(due)} is ready: ${link}`)
    } catch {
      // Returns before `leave`, so the sheet and its link stay open for another try.
      return showAlert('Unable to open text app', 'Please try again.')
    }
    leave()
  }

  // The label, colour and disabled state come after the spread `action` and so win over the
  // caller's. Being paid outranks a failure in each of them. Closing the failure window leaves the
  // whole sheet, since `failure` stays set and would keep the window open.
  return (
    <ActionFrame
      icon={look.icon}
      title={look.title}
      secondary={secondary}
      amount={
        fee !== undefined ? (
          <FeeCard kind={kind} terms={terms} fee={fee} processingFee={processingFee} />
        ) : undefined
      }
      action={
        action && {
          ...action,
          label: isPaid ? 'Paid' : isTried ? 'View Failure Details' : button,
          color: isPaid ? Colors.success : look.color,
          disabled: isPaid || action.disabled,
        }
      }
    >
      {banner}
      <Description>{description}</Description>
      {unpaid && (
        <Note
          look="warning"
          icon="clock"
          text={`A previous ${name} charge attempt exists for this appointment and is still unpaid.`}
        >
          {link && (
            <LinkField
              label="Payment link"
              url={link}
              onCopyFailed={() => showAlert('Unable to copy payment link', 'Please try again.')}
            />
          )}
        </Note>
      )}
      <ChargeFailedModal
        visible={failure !== undefined}
        onClose={leave}
        onSendText={sendLink}
        failedChargeInfo={failure && { ...failure, paymentUrl: link, context: kind }}
        clientPhone={phone}
        smsEnabled={settings?.enabled === true}
        smsFeePaymentsEnabled={settings?.fee_payments === true}
        textBalance={cents(balance?.balance ?? 0)}
      />
    </ActionFrame>
  )
}
