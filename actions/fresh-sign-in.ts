import { useSyncExternalStore } from 'react'
import { freshSignIn } from '@/platform/sign-in'
import { asNotBegun, hasFailed } from '@/utils/failure'
import { createStore } from '@/utils/store'

/** Thrown when she closes the question instead of answering it. */
export class FreshSignInCancelled extends Error {
  constructor() {
    super('Please confirm that it is you to go on.')
  }
}

type Question = {
  /** Tells one question from the next. */
  id: number
  settle(isConfirmed: boolean): void
}

let asked = 0
const question = createStore<Question | undefined>(undefined)

/** E-mails her a code and waits until she has entered it. */
async function confirmSignIn(): Promise<void> {
  await freshSignIn.prepare().catch(error => {
    throw asNotBegun(error)
  })
  const isConfirmed = await new Promise<boolean>(resolve => {
    const mine: Question = {
      id: ++asked,
      settle(answer) {
        if (question.get() === mine) question.set(undefined)
        resolve(answer)
      },
    }
    question.get()?.settle(false)
    question.set(mine)
  })
  if (!isConfirmed) throw new FreshSignInCancelled()
}

/**
 * Runs an action for which the sign-in service may want fresh proof of who she is. If it does, she enters a code and
 * the action runs again.
 */
export async function withFreshSignIn<Result>(action: () => Promise<Result>): Promise<Result> {
  try {
    return await action()
  } catch (error) {
    if (!hasFailed(error, 'freshSignInDue')) throw error
    await confirmSignIn()
    return action()
  }
}

/** Asks for a code first, if one is due. For actions that also do things elsewhere and must not stop half-way. */
export async function settleFreshSignIn(): Promise<void> {
  if (await freshSignIn.isDue()) await confirmSignIn()
}

/** The question that `FreshSignInHost` has to ask her now. */
export const useFreshSignInQuestion = (): Question | undefined =>
  useSyncExternalStore(question.subscribe, question.get)
