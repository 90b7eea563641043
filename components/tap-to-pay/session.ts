import type { TapToPaySheetPayload } from '@/actions/tap-to-pay'
import { refreshMoney } from '@/hooks/data/balance'
import { showAlert } from '@/platform/alert'
import type { CardReader } from '@/platform/card-reader/types'
import { readEntry, writeEntry } from '@/services/backend/device-store'
import { logAppError } from '@/services/backend/log'
import { createTapToPayIntent, createTerminalLocation } from '@/services/money/card-reader'
import { asNotBegun, hasFailed } from '@/utils/failure'
import { type Cents, cents, formatMoney, tapToPayFee } from '@/utils/money'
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

/** A payment that was started, but whose end we never saw. Charging the same amount again continues this payment. */
let unfinished: { userId: string; secret: string; amount: Cents } | undefined

async function startPayment(
  reader: CardReader,
  { appointment: { user_id, client, service }, baseTotal, processingFee }: TapToPaySheetPayload,
): Promise<string> {
  // Somebody else may have signed in since.
  if (unfinished?.userId !== user_id) unfinished = undefined
  if (unfinished?.amount === baseTotal) return unfinished.secret
  // Before starting another payment, find out from Stripe how the last one ended.
  if (unfinished) await reader.look(unfinished.secret)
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
  unfinished = { userId: user_id, secret, amount: baseTotal }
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
    try {
      await takeCard({
        reader,
        location,
        fetchLocation: createTerminalLocation,
        startPayment: () => startPayment(reader, payload),
        learn,
        show: step => state.set({ step }),
        isOver: () => isOver,
        pause: ms => new Promise(resolve => setTimeout(resolve, ms)),
      })
      unfinished = undefined
      const amount = formatMoney(cents(payload.baseTotal + tapToPayFee))
      tell('success', `${amount} has been successfully charged.`)
    } catch (error) {
      if (!hasFailed(error, 'unanswered')) unfinished = undefined
      if (error instanceof Ended) return isOver || close()
      report(error, 'startPaymentCollection')
      tell('error', (error instanceof Error && error.message) || 'Payment failed')
    } finally {
      refreshMoney(userId)
      reader.disconnect().catch(error => report(error, 'disconnectTerminal'))
    }
  }

  return {
    state,

    /** Starts by itself when the sheet opens. If that fails, she can start it by hand and then sees what is wrong. */
    async begin({ byHand = false } = {}) {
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
