/*
 * Offers two ways to settle a missed visit: charge the fee, or record it without one. Both go
 * through hooks, and each button is locked while the other's work is running. The appointment as
 * she first saw it is compared with the current one, and a difference that matters locks both
 * buttons and explains itself in a banner.
 */
import { Colors } from '@/constants/colors'
import { chargeFee } from '@/hooks/data/charges'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { FeeKind } from '@/services/appointments/charges'
import { describeChange } from '@/utils/visit-changes'
import { KeptMoney } from '../kept-money'
import { type Charge, ChargeFrame } from './charge-frame'
import { Note } from './note'
import type { Terms } from './terms'
import { tellRecorded, useMarkWithoutFee } from './use-mark-without-fee'
import { useSavedCardCharge } from './use-saved-card-charge'

/**
 * `status` is what the appointment holds once it has been recorded, so a late cancellation is
 * looked for as 'cancelled'.
 */
const words = {
  'no-show': { mark: 'a no-show', fee: 'a no-show fee', fees: 'No-show fees', status: 'no-show' },
  'late-cancellation': {
    mark: 'a late cancellation',
    fee: 'a late cancellation fee',
    fees: 'Late cancellation fees',
    status: 'cancelled',
  },
}

/** Records a no-show or a late cancellation, and charges the fee from her policy if she wants. */
export function FeeAction({ kind, ...props }: Charge & { kind: FeeKind }) {
  const { appointment, seen, terms, fee, preference, attempts } = props
  const { mark, status } = words[kind]
  // The fee already paid may be of the other kind. If she opens a late cancellation and a no-show
  // fee was paid, the text names the no-show fee.
  const paidFee = attempts.paid === 'no-show' || attempts.paid === 'late-cancellation' ? attempts.paid : kind
  const alreadyCharged = `This client has already been charged ${words[paidFee].fee} for this appointment.`
  const leave = useLeave()
  const markWithoutFee = useMarkWithoutFee(appointment.id, kind, seen)
  const {
    mutate,
    isPending,
    data: outcome,
  } = useSavedCardCharge(kind, {
    async charge() {
      // Stops on a fee of 0 as well as on a missing one. As `charge` is async, the hook receives
      // this as a rejected promise.
      if (!fee) throw new Error('There is no fee to charge.')
      return chargeFee(kind, appointment, { amount: fee, preference }, terms.feeType, seen)
    },
    onPaid(isNew) {
      // A new payment closes the sheet at once, while one made earlier waits until she has pressed
      // OK.
      if (isNew) {
        tellRecorded(kind)
        leave()
      } else {
        showAlert('Payment Already Processed', alreadyCharged, [{ text: 'OK', onPress: leave }])
      }
    },
  })

  const isPaid = attempts.paid !== undefined || typeof outcome === 'string'
  // Nothing is compared while a charge is running, so a reload halfway through can't bring up the
  // warning.
  const change = isPending ? undefined : describeChange(seen, appointment, status)
  const describe = () => {
    if (isPaid) {
      // The fee can be paid while the appointment still has another status. Then she is pointed to
      // the button that records it without charging again.
      return appointment.status === status
        ? alreadyCharged
        : `${alreadyCharged} Use "Mark Without Fee" to record it.`
    }
    if (typeof outcome !== 'object') return `Mark this appointment as ${mark} and optionally charge a fee.`
    // Drops one full stop from the end of the reason, so "Card declined." doesn't end in two.
    return outcome.reason ? `Charge failed: ${outcome.reason.replace(/\.$/, '')}.` : 'Charge failed.'
  }
  // With the policy off there is no charge button, and the amber "without fee" button is the only
  // way on.
  return (
    <ChargeFrame
      kind={kind}
      {...props}
      outcome={outcome}
      isPaid={isPaid}
      banner={
        <>
          {change && <Note look="warning" icon="alert-triangle" title="No longer due" text={change} />}
          {kind === 'late-cancellation' && <KeptMoney appointment={appointment} />}
          <Policy kind={kind} terms={terms} />
        </>
      }
      description={describe()}
      secondary={{
        ...markWithoutFee,
        disabled: isPending || change !== undefined,
        color: terms.isOn ? undefined : Colors.warning,
      }}
      action={
        terms.isOn
          ? { busy: isPending, disabled: markWithoutFee.busy || change !== undefined, onPress: mutate }
          : undefined
      }
    />
  )
}

/**
 * The policy text is shown only while the fee is turned on. A missing text gets a line saying so.
 */
const Policy = ({ kind, terms: { isOn, text } }: { kind: FeeKind; terms: Terms }) =>
  isOn ? (
    <Note look="policy" icon="shield" title="Policy" text={text ?? 'No policy text set.'} />
  ) : (
    <Note
      look="policy"
      icon="alert-circle"
      title="Policy disabled"
      text={`${words[kind].fees} are disabled in your settings. You can still mark this appointment, but no fee will be charged to the client.`}
    />
  )
