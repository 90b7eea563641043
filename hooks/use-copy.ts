import { useEffect, useRef, useState } from 'react'
import { copyText } from '@/actions/copy-text'

const shownMs = 1_500

/** For a button that copies a text. `isCopied` is true for a moment afterwards. */
export function useCopy(text: string, onFailed: (error: unknown) => void, onCopied?: () => void) {
  const [isCopied, setCopied] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const copy = async () => {
    try {
      await copyText(text)
    } catch (error) {
      return onFailed(error)
    }
    setCopied(true)
    onCopied?.()
    clearTimeout(timer.current)
    timer.current = setTimeout(setCopied, shownMs, false)
  }
  return { isCopied, copy }
}
