import { currentUserId } from '@/platform/session'
import { Failure } from '@/utils/failure'
import { logAppError } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'

/** The secret with which the card reader connects. */
export async function fetchTokenProvider(): Promise<string> {
  if (!currentUserId()) throw new Failure('signedOut')
  const { secret } = await callMakerApi('/stripe/connection-token')
  if (typeof secret !== 'string') throw new Error('The server sent no connection token.')
  return secret
}

export const onReaderFailure = (error: unknown) => void logAppError(error, 'initializeTerminal', '_layout')
