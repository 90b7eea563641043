/*
 * Lays out the inputs for name, description, price and duration that the forms for menu entries
 * share. It keeps no text itself: the form passes texts in and gets each edit back through
 * onChange. Refs move the cursor from name to description and from price to duration when she
 * submits a field.
 */
import { useRef } from 'react'
import type { TextInput } from 'react-native'
import { useFirstField } from '@/hooks/use-first-field'
import type { Cents } from '@/utils/money'
import { TextField } from '../../ui/fields/text-field'
import { DurationField } from './duration-field'
import { PriceField } from './price-field'
import { TypeSelector } from './type-selector'

/** What she types about an entry of her menu. */
type EntryTexts = {
  name: string
  description: string
  /**
   * Price and duration are held as typed, so they can be blank or not yet valid. PriceField and
   * DurationField check them, and may rewrite them, when the cursor leaves.
   */
  price: string
  duration: string
  /** "Fixed" or "Varies", as for the duration. Add-ons have neither. */
  priceType?: string
  /**
   * Without a value there is no selector beside the duration.
   */
  durationType?: string
}

type Props = {
  texts: EntryTexts
  /**
   * Gets only the key that changed, such as { price: '12' }, so the form has to merge it into the
   * other texts.
   */
  onChange(part: Partial<EntryTexts>): void
  /** The form of a new entry opens with the cursor in the name. */
  isNew: boolean
  name: { label: string; placeholder: string }
  descriptionPlaceholder?: string
  /**
   * If left out, DurationField falls back on its own label "Duration" and placeholder "60".
   */
  duration?: { label: string; placeholder: string }
  leastCents?: Cents
  /**
   * If left out, DurationField takes 0 as the least.
   */
  leastMinutes?: number
}

/** The fields that all entries of the menu have. */
export function EntryFields({
  texts,
  onChange,
  isNew,
  descriptionPlaceholder = 'Enter a description...',
  leastCents,
  leastMinutes,
  ...props
}: Props) {
  const name = useFirstField(isNew)
  // Submitting the name puts the cursor here. The chain stops at this field: with blurOnSubmit the
  // return key closes the keyboard instead of starting a new line, and nothing passes the cursor
  // on to the price.
  const description = useRef<TextInput>(null)
  const duration = useRef<TextInput>(null)

  return (
    <>
      <TextField
        ref={name}
        {...props.name}
        value={texts.name}
        onChangeText={name => onChange({ name })}
        autoCapitalize="words"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => description.current?.focus()}
      />
      <TextField
        ref={description}
        label="Description"
        placeholder={descriptionPlaceholder}
        multiline
        blurOnSubmit
        enterKeyHint="done"
        value={texts.description}
        onChangeText={description => onChange({ description })}
      />
      <PriceField
        leastCents={leastCents}
        value={texts.price}
        onChangeText={price => onChange({ price })}
        onSubmitEditing={() => duration.current?.focus()}
        beside={
          texts.priceType ? (
            <TypeSelector
              label="Price type"
              selectedType={texts.priceType}
              onSelect={priceType => onChange({ priceType })}
            />
          ) : undefined
        }
      />
      <DurationField
        ref={duration}
        {...props.duration}
        leastMinutes={leastMinutes}
        value={texts.duration}
        onChangeText={duration => onChange({ duration })}
        beside={
          texts.durationType ? (
            <TypeSelector
              label="Duration type"
              selectedType={texts.durationType}
              onSelect={durationType => onChange({ durationType })}
            />
          ) : undefined
        }
      />
    </>
  )
}
