import { useMutation } from '@tanstack/react-query'
import { Colors } from '@/constants/colors'
import { refreshAttempts } from '@/hooks/data/charges'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import { type ChargeOutcome, chargeFee, type FeeKind } from '@/services/appointments/charges'
import { eventEmitter } from '@/services/backend/events'
import { Failure, hasFailed } from '@/utils/failure'
import { type Charge, ChargeFrame } from './charge-frame'
import { Note } from './note'
import { describeRefusal } from './refusal'
import { tellRecorded, useMarkWithoutFee } from './use-mark-without-fee'
import { words } from './words'

const toRecord = 'Use "Mark Without Fee" to record it.'

/** Records a no-show or a late cancellation, with the fee that her policy asks for or without one. */
export function FeeAction({ kind, ...charge }: Charge & { kind: FeeKind }) {
  const { appointment, terms, fee, attempts } = charge
  const { id, user_id: userId, status } = appointment
  const { name } = words[kind]
  const alreadyCharged = `This client has already been charged a ${name} for this appointment.`
  const leave = useLeave()
  const markWithoutFee = useMarkWithoutFee(id, kind)
  const {
    mutate,
    isPending,
    data: outcome,
  } = useMutation({
    mutationFn: async () => {
      if (!fee) throw new Failure('refused')
      return chargeFee(kind, appointment, fee, terms.feeType)
    },
    onSuccess(ended) {
      eventEmitter.emit('appointmentUpdated')
      void refreshAttempts(userId, id, kind)
      if (ended === 'charged') {
        tellRecorded(kind)
        leave()
      } else if (ended === 'paidBefore') {
        showAlert('Payment Already Processed', alreadyCharged, [{ text: 'OK', onPress: leave }])
      }
    },
    onError(error) {
      if (!hasFailed(error, 'feePaid')) return showAlert('Error', describeRefusal(error, kind))
      void refreshAttempts(userId, id, kind)
      showAlert('Fee Charged', `The fee was charged, but the appointment could not be updated. ${toRecord}`)
    },
  })

  const isPaid = attempts.isPaid || typeof outcome === 'string'
  const isRecorded = status === (kind === 'no-show' ? 'no-show' : 'cancelled')
  const describe = (ended?: ChargeOutcome) => {
    if (isPaid) return isRecorded ? alreadyCharged : `${alreadyCharged} ${toRecord}`
    if (typeof ended !== 'object')
      return `Mark this appointment as a ${what[kind]} and optionally charge a fee.`
    return ended.reason ? `Charge failed: ${ended.reason.replace(/\.$/, '')}.` : 'Charge failed.'
  }
  return (
    <ChargeFrame
      kind={kind}
      {...charge}
      outcome={outcome}
      isPaid={isPaid}
      banner={
        terms.isOn ? (
          <Note look="policy" icon="shield" title="Policy" text={terms.text ?? 'No policy text set.'} />
        ) : (
          <Note
            look="policy"
            icon="alert-circle"
            title="Policy disabled"
            text={`${fees[kind]} are disabled in your settings. You can still mark this appointment, but no fee will be charged to the client.`}
          />
        )
      }
      description={describe(outcome)}
      secondary={{
        ...markWithoutFee,
        disabled: isPending,
        ...(!terms.isOn && { color: Colors.warning }),
      }}
      action={terms.isOn ? { busy: isPending, disabled: markWithoutFee.busy, onPress: mutate } : undefined}
    />
  )
}

const what = { 'no-show': 'no-show', 'late-cancellation': 'late cancellation' }
const fees = { 'no-show': 'No-show fees', 'late-cancellation': 'Late cancellation fees' }
