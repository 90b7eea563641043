import { isRecord } from '@/utils/records'
import { simulate } from '../simulation'
import { type CardReader, type CardReaderApi, ReaderFailure, type ReaderProblem } from './types'

const problems: ReaderProblem[] = ['noReader', 'wrongLocation', 'cancelled']

/** The sandbox names in `problem` what a phone's reader would report as an error code. */
async function ask(path: string, body?: unknown) {
  const answer = await simulate(`stripe/${path}`, body)
  const { problem, message, ...rest } = isRecord(answer) ? answer : {}
  if (typeof message !== 'string') return rest
  throw new ReaderFailure(problems.find(one => one === problem) ?? 'other', message)
}

let fetchToken: () => Promise<string>

/** Sets how the reader gets the fresh secret that it needs whenever it connects. */
export const connectWith = (fetchTokenProvider: () => Promise<string>): void => {
  fetchToken = fetchTokenProvider
}

let isConnected = false
let client_secret = ''
let card: unknown

const reader: CardReader = {
  isConnected: async () => isConnected,
  async find() {
    await ask('readers')
  },
  async connect(location) {
    await ask('readers/connect', { location, secret: await fetchToken() })
    isConnected = true
  },
  async look(clientSecret) {
    client_secret = clientSecret
    const path = `stripe/intent?client_secret=${encodeURIComponent(clientSecret)}`
    const intent = await simulate(path, undefined, 'GET')
    return isRecord(intent) && intent.status === 'paid' ? 'paid' : 'open'
  },
  async collect() {
    try {
      card = (await ask('readers/collect', { client_secret })).card
    } catch (error) {
      isConnected = false
      throw error
    }
  },
  async charge() {
    await simulate('stripe/confirm', { client_secret, card })
  },
  cancelFinding: async () => {},
  cancelCollecting: async () => {},
  async disconnect() {
    isConnected = false
  },
}

/** Stands in for a phone. A card turns up by itself, and the cents of the amount decide what happens to it. */
export const useCardReader: CardReaderApi['useCardReader'] = () => reader
