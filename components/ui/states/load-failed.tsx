import { useState } from 'react'
import { asNotBegun, describeFailure } from '@/utils/failure'
import { EmptyState } from './empty-state'

type Props = {
  /** Loads again. The button can't be pressed until the returned promise settles. */
  onRetry(): unknown
  title?: string
  /** Used to say why it failed. */
  error?: unknown
  /** Takes the place of the reason. */
  text?: string
}

/** What a screen shows when it could not load and has nothing older to show. */
export function LoadFailed({ onRetry, title = 'This could not be loaded', error, text }: Props) {
  const [trying, setTrying] = useState(false)
  const retry = async () => {
    setTrying(true)
    try {
      await onRetry()
    } finally {
      setTrying(false)
    }
  }
  return (
    <EmptyState
      icon="cloud-off"
      title={title}
      text={text ?? (error ? describeFailure(asNotBegun(error)) : 'Check your connection and try again.')}
      action={{ label: 'Try again', busy: trying, onPress: retry }}
    />
  )
}
