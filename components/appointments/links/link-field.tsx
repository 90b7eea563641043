/*
 * Shows a read-only link with a copy button whose icon and label change for a moment after a
 * successful copy. An attempt reports to `onCopied` or `onCopyFailed`; with an empty link it
 * reports to neither.
 */
import Feather from '@expo/vector-icons/Feather'
import { setStringAsync } from 'expo-clipboard'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { Input } from '../../ui/fields/input'

const copiedMs = 1_500

type Props = { url: string; onCopied?(): void; onCopyFailed(error: unknown): void }

/** Shows a payment link, with a button that copies it. */
export function LinkField({ url, onCopied, onCopyFailed }: Props) {
  const [isCopied, setCopied] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Stops the timer when the field unmounts, so that it doesn't set state afterwards.
  useEffect(() => () => clearTimeout(timer.current), [])

  const copy = async () => {
    if (!url) return
    try {
      // A browser answers false instead of failing.
      if (!(await setStringAsync(url))) throw new Error('The link was not copied')
    } catch (error) {
      // Returning here keeps the tick from appearing after a failed copy.
      return onCopyFailed(error)
    }
    setCopied(true)
    onCopied?.()
    // A second copy restarts the wait. After copies at 0 and 1,000 ms the tick stays until 2,500
    // ms; the first timer would have removed it at 1,500.
    clearTimeout(timer.current)
    timer.current = setTimeout(setCopied, copiedMs, false)
  }

  return (
    <Input
      label="Payment link"
      value={url}
      readOnly
      selectTextOnFocus
      right={
        <Pressable label={isCopied ? 'Link copied' : 'Copy link'} repeats onPress={copy} style={styles.copy}>
          <Feather
            name={isCopied ? 'check-circle' : 'copy'}
            size={18}
            color={isCopied ? Colors.success : Colors.textSecondary}
          />
        </Pressable>
      }
    />
  )
}

const styles = StyleSheet.create({
  copy: {
    width: touchSize,
    height: touchSize,
    marginRight: -12,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
