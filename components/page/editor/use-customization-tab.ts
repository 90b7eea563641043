import { useEffect, useState } from 'react'
import type { CustomizationTab } from './preview-place'
import { closeMs } from './use-edit-mode-animations'

/** The open tab of the editor. While it closes, it is still drawn and takes no touches. */
export function useCustomizationTab() {
  const [tab, setTab] = useState<CustomizationTab | null>(null)
  const [isClosing, setClosing] = useState(false)
  // Goes by the clock, since the movement itself rests while a browser's window is out of sight.
  useEffect(() => {
    if (!isClosing) return
    const timer = setTimeout(() => {
      setTab(null)
      setClosing(false)
    }, closeMs)
    return () => clearTimeout(timer)
  }, [isClosing])
  return { tab, isClosing, openTab: setTab, closeTab: () => setClosing(true) }
}
