import { type CardReader, ReaderFailure } from '@/platform/card-reader/types'
import { Failure } from '@/utils/failure'

export type TapToPayStep =
  | 'initial'
  | 'discovering'
  | 'connecting'
  | 'retrying'
  | 'setup_required'
  | 'education'
  | 'collecting'
  /** The card has been read. From here on there is no way back. */
  | 'charging'
  | 'success'
  | 'error'

/** She left, or somebody cancelled on the reader, so there is nothing to report. */
export class Ended extends Error {}

type Work = {
  reader: CardReader
  location: string
  fetchLocation(): Promise<string>
  /** Creates the payment on the server and returns its secret. */
  startPayment(): Promise<string>
  /** Shows the introduction if she hasn't seen it yet. */
  learn(): Promise<void>
  show(step: TapToPayStep): void
  isOver(): boolean
  pause(ms: number): Promise<void>
}

const pauseMs = 600

/**
 * Takes one card payment with the phone itself. After a first failure it tries once more, always for the same payment.
 */
export async function takeCard({ reader, isOver, show, ...work }: Work): Promise<void> {
  let { location } = work
  let hasNewLocation = false
  let payment: string | undefined

  const goOn = () => {
    if (isOver()) throw new Ended()
  }

  async function connect() {
    if (await reader.isConnected()) return
    show('discovering')
    await reader.find()
    goOn()
    show('connecting')
    try {
      await reader.connect(location)
    } catch (error) {
      if (hasNewLocation || !(error instanceof ReaderFailure) || error.problem !== 'wrongLocation')
        throw error
      hasNewLocation = true
      location = await work.fetchLocation()
      goOn()
      await reader.connect(location)
    }
  }

  let hasCharged = false
  /** True from the charge until we know how it ended. */
  let isUnclear = false

  async function look(secret: string) {
    const state = await reader.look(secret)
    isUnclear = false
    return state
  }

  async function charge(secret: string) {
    const state = await look(secret)
    if (state === 'paid') return
    goOn()
    if (state === 'open') {
      show('collecting')
      await reader.collect().catch(error => {
        throw error instanceof ReaderFailure && error.problem === 'cancelled' ? new Ended() : error
      })
      goOn()
    }
    show('charging')
    hasCharged = isUnclear = true
    try {
      await reader.charge()
      isUnclear = false
    } catch (error) {
      if ((await look(secret)) !== 'paid') throw error
    }
  }

  async function attempt() {
    await connect()
    goOn()
    await work.learn()
    goOn()
    payment ??= await work.startPayment()
    goOn()
    await charge(payment)
  }

  async function recover(error: unknown) {
    if (error instanceof Ended || isOver()) throw error
    show('retrying')
    await work.pause(pauseMs)
    goOn()
    await attempt()
  }

  await attempt()
    .catch(recover)
    .catch(cause => {
      if (isUnclear) throw new Failure('unanswered', { cause })
      // Once she has left, a failure only matters to her if a card was charged.
      throw isOver() && !hasCharged ? new Ended() : cause
    })
}
