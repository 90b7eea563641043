import type { TapToPaySheetPayload } from '@/actions/tap-to-pay'
import { refreshMoney } from '@/hooks/data/balance'
import { tellOfPaid } from '@/hooks/data/open-payments'
import { showAlert } from '@/platform/alert'
import type { CardReader } from '@/platform/card-reader/types'
import { readEntry, writeEntry } from '@/services/backend/device-store'
import { logAppError } from '@/services/backend/log'
import { createTapToPayIntent, createTerminalLocation } from '@/services/money/card-reader'
import { forgetPayments, rememberPayment } from '@/services/money/open-payments'
import { asNotBegun, hasFailed } from '@/utils/failure'
import { cents, formatMoney, tapToPayFee } from '@/utils/money'
import { createStore } from '@/utils/store'
import { Ended, type TapToPayStep, takeCard } from './take-card'

const learnedKey = 'hasSeenTapToPayEducation'

/** What she may have to set up before her phone can take cards, and where she does that. */
const missing = [
  {
    reason: 'noStripeAccount',
    message: 'You need to connect your Stripe account before using Tap to Pay.',
    path: '/main/dashboard/setup/setup-payments',
  },
  {
    reason: 'noBusinessAddress',
    message: 'You need to set up your business address before using Tap to Pay.',
    path: '/main/dashboard/customize-profile',
  },
] as const

async function startPayment({
  appointment: { user_id, client, service },
  baseTotal,
  processingFee,
}: TapToPaySheetPayload): Promise<string> {
  if (await tellOfPaid(user_id, 'charged')) throw new Ended()
  const { client_secret: secret } = await createTapToPayIntent({
    totalAmount: baseTotal,
    feeAmount: processingFee,
    paymentName: service.data.map(({ name }) => name).join(', '),
    user_id,
    client_id: client.id,
    baseAmount: baseTotal,
    tipAmount: cents(0),
    tipType: 'none',
  }).catch(error => {
    throw asNotBegun(error)
  })
  await rememberPayment(user_id, { kind: 'payment', id: secret, amount: cents(baseTotal + tapToPayFee) })
  return secret
}

type State = {
  step: TapToPayStep
  /** How the payment ended, or what she has to set up first. */
  message?: string
  /** The screen where she sets it up. */
  setupPath?: string
  /** Still asking the server for the phone's location. */
  isPreparing?: boolean
}

/** The latest payment. Its card may still be charged after she has closed the sheet. */
let latest = createStore<State>({ step: 'initial' })

/** Runs one payment, from the moment the sheet opens until the card is charged or she leaves. */
export function openSession(reader: CardReader, payload: TapToPaySheetPayload, close: () => void) {
  const { user_id: userId } = payload.appointment
  const state = createStore<State>({ step: 'initial' })
  const report = (error: unknown, place: string) => void logAppError(error, place, 'TapToPayModal', userId)
  let isOver = false
  let onLearned = () => {}

  async function learn() {
    if ((await readEntry(learnedKey)) === true) return
    state.set({ step: 'education' })
    await new Promise<void>(resolve => {
      onLearned = resolve
    })
    if (!isOver) await writeEntry(learnedKey, true)
  }

  /** If she left while the card was being charged, an alert tells her how it ended. */
  function tell(step: 'success' | 'error', message: string) {
    state.set({ step, message })
    if (isOver) showAlert(step === 'success' ? 'Payment Successful!' : 'Error', message)
  }

  async function take(location: string) {
    let payment: string | undefined
    let isUnclear = false
    try {
      await takeCard({
        reader,
        location,
        fetchLocation: createTerminalLocation,
        startPayment: async () => (payment = await startPayment(payload)),
        learn,
        show: step => state.set({ step }),
        isOver: () => isOver,
        pause: ms => new Promise(resolve => setTimeout(resolve, ms)),
      })
      const amount = formatMoney(cents(payload.baseTotal + tapToPayFee))
      tell('success', `${amount} has been successfully charged.`)
    } catch (error) {
      isUnclear = hasFailed(error, 'unanswered')
      if (error instanceof Ended) return isOver || close()
      report(error, 'startPaymentCollection')
      tell('error', (error instanceof Error && error.message) || 'Payment failed')
    } finally {
      if (payment && !isUnclear) void forgetPayments(userId, { id: payment })
      refreshMoney(userId)
      reader.disconnect().catch(error => report(error, 'disconnectTerminal'))
    }
  }

  return {
    state,

    /** Starts by itself when the sheet opens. If that fails, she can start it by hand and then sees what is wrong. */
    async begin({ byHand = false } = {}) {
      if (latest.get().step === 'charging') {
        const message = 'Another card is still being charged. You will be told how that ended.'
        return state.set({ step: 'error', message })
      }
      latest = state
      state.set({ step: 'initial', isPreparing: true })
      try {
        const location = await createTerminalLocation()
        if (!isOver) await take(location)
      } catch (error) {
        report(error, 'fetchLocation')
        const message = error instanceof Error ? error.message : ''
        const lack = missing.find(({ reason }) => hasFailed(error, reason))
        if (lack) state.set({ step: 'setup_required', message: lack.message, setupPath: lack.path })
        else state.set({ step: byHand ? 'error' : 'initial', message })
      }
    },

    finishLearning: () => onLearned(),

    leave() {
      isOver = true
      onLearned()
      const { step } = state.get()
      if (step === 'discovering') reader.cancelFinding().catch(error => report(error, 'handleCancel'))
      if (step === 'collecting') {
        reader.cancelCollecting().catch(error => report(error, 'handleCancel_cancelCollect'))
      }
    },
  }
}
