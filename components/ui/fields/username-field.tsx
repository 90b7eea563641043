import type { ComponentProps } from 'react'
import { TextField } from './text-field'

/**
 * A text field that changes what she types, for example into small letters. Some Android keyboards then repeat the word
 * that they are suggesting, but for a visible password they suggest none.
 */
export const UsernameField = (field: ComponentProps<typeof TextField>) => (
  <TextField
    autoCapitalize="none"
    autoCorrect={false}
    autoComplete="off"
    keyboardType="visible-password"
    {...field}
  />
)
