/*
 * Shows a link in a read-only input with a copy button at its right end. What is shown and what is
 * copied can differ: `text` may stand in the field, but `useCopy` is given the full `url`. Its
 * `isCopied` switches the icon, the colour and the label of the button.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { useCopy } from '@/hooks/use-copy'
import { Pressable } from '../buttons/pressable'
import { Input } from './input'

type Props = {
  /** What a screen reader says. */
  label: string
  /**
   * While this is empty, pressing the button does nothing, and neither callback is called.
   */
  url: string
  /** A shorter form of it, which stands there in bold. */
  text?: string
  onCopied?(): void
  onCopyFailed(error: unknown): void
}

/** Shows a link, with a button that copies it. */
export function LinkField({ label, url, text, onCopied, onCopyFailed }: Props) {
  const { isCopied, copy } = useCopy(url, onCopyFailed, onCopied)
  return (
    <Input
      label={label}
      value={text ?? url}
      readOnly
      selectTextOnFocus
      style={text !== undefined && styles.short}
      right={
        <Pressable
          label={isCopied ? 'Link copied' : 'Copy link'}
          repeats
          onPress={() => url && copy()}
          style={styles.copy}
        >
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

/**
 * The negative margin lets the button keep its full touch size by reaching into the padding of the
 * box.
 */
const styles = StyleSheet.create({
  short: { fontWeight: '700' },
  copy: {
    width: touchSize,
    height: touchSize,
    marginRight: -12,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
