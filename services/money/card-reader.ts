import { logAppError } from '../backend/log'
import { callMakerApi } from '../backend/maker-api'
import { signedInUser } from '../backend/signed-in-user'

/** The secret with which the card reader connects. */
export async function fetchTokenProvider(): Promise<string> {
  signedInUser()
  const { secret } = await callMakerApi('/stripe/connection-token')
  if (typeof secret !== 'string') throw new Error('The server sent no connection token.')
  return secret
}

export const onReaderFailure = (error: unknown) => void logAppError(error, 'initializeTerminal', '_layout')
