/*
 * Keeps a chat with the assistant: the messages so far, whether an answer is awaited, and a way to
 * send. When it mounts, it sends an opening question that is not shown as hers, so the chat begins
 * with the assistant's answer. Failures are added to the chat as messages, too, instead of being
 * thrown.
 */
import { useMutation } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useUserId } from '@/hooks/data/user'
import { useSignedInUser } from '@/platform/sign-in'
import { askAssistant } from '@/services/help/assistant'
import { Failure } from '@/utils/failure'

export type ChatMessage = { text: string; fromUser: boolean }

type Question = { message: string; isFirstMessage: boolean; isOpening?: boolean }

const opening: Question = { message: 'Hello, how does this work?', isFirstMessage: true, isOpening: true }

const startConversation = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`

/** A conversation with the assistant, which starts by introducing itself. */
export function useAssistant() {
  const userId = useUserId()
  const account = useSignedInUser()
  // Passing the function itself creates the id once, on the first render; every question of this
  // chat then carries the same one.
  const [sessionId] = useState(startConversation)
  const [messages, setMessages] = useState<ChatMessage[]>([])
  // Builds on the latest list, so answers that arrive close together don't overwrite each other.
  const add = (texts: string[], fromUser = false) =>
    setMessages(before => [...before, ...texts.map(text => ({ text, fromUser }))])

  // She may ask again before the last answer is there. Each answer is added when it arrives.
  const { mutate: ask, isPending } = useMutation({
    mutationFn: ({ message, isFirstMessage }: Question) =>
      askAssistant({
        message,
        sessionId,
        isFirstMessage,
        userInfo: {
          userId,
          email: account?.primaryEmailAddress?.emailAddress,
          userName: account?.fullName || account?.username || undefined,
        },
      }),
    // An ordinary answer that has `raw` becomes one message from it. The opening answer is always
    // split into its `texts`, one message each.
    onSuccess: ({ texts, raw }, { isOpening }) => add(raw && !isOpening ? [raw] : texts),
    onError: (error, { isOpening }) => add([describe(error, isOpening)]),
  })

  // A ref outlives a repeated run of the effect, as in React's Strict Mode, so the opening
  // question is asked once.
  const isOpened = useRef(false)
  useEffect(() => {
    if (!isOpened.current) ask(opening)
    isOpened.current = true
  }, [ask])

  return {
    messages,
    isWaiting: isPending,
    // Her message appears at once, before the answer is there.
    send(message: string) {
      add([message], true)
      ask({ message, isFirstMessage: messages.length === 0 })
    },
  }
}

function describe(error: unknown, isOpening = false): string {
  // A Failure without a status counts as 0, and so as not having reached the service.
  const isRefused = error instanceof Failure && (error.status ?? 0) >= 300
  if (!isOpening) return isRefused ? 'AI service error' : 'Error contacting AI service'
  return isRefused
    ? "Sorry, I'm having trouble connecting right now. Please try again in a moment."
    : 'Sorry, I encountered an error. Please refresh and try again.'
}
