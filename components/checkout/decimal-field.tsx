import { type ComponentProps, useState } from 'react'
import { priceText } from '@/utils/money'
import { TextField } from '../ui/fields/text-field'
import { amountCharacters, readAmount } from './amounts'

type Props = Omit<ComponentProps<typeof TextField>, 'value' | 'onChangeText' | 'error'> & {
  value: string
  onChangeText(text: string): void
}

/** A field for an amount, which gets two decimals when she leaves it. `readAmount` turns the text into a number. */
export function DecimalField({ value, onChangeText, ...field }: Props) {
  const [isTyping, setTyping] = useState(false)
  const amount = readAmount(value)
  return (
    <TextField
      inputMode="decimal"
      value={value}
      onChangeText={text => onChangeText(amountCharacters(text))}
      onFocus={() => setTyping(true)}
      onBlur={() => {
        setTyping(false)
        if (amount) onChangeText(priceText(amount))
      }}
      error={value && !amount && !isTyping ? 'Please enter a valid amount' : undefined}
      {...field}
    />
  )
}
