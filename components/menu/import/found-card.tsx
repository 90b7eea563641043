/*
 * Shows one found service as a card that can be ticked and opened for correction. The card keeps
 * only whether it is open; the tick and every correction go up through `onChange` as a partial
 * service, and the new values come back as props. The summary line and the editing fields
 * therefore read the same object and can't drift apart.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { formatMoney } from '@/utils/money'
import type { FoundService } from '@/utils/price-list'
import { readPrice } from '@/utils/typed-amounts'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { TextField } from '../../ui/fields/text-field'
import { Tick, tickSize } from '../../ui/fields/tick-row'
import { ThemedText } from '../../ui/text/themed-text'
import { DurationField } from '../fields/duration-field'
import { PriceField } from '../fields/price-field'
import { TypeButtons } from '../fields/type-selector'

/**
 * `onChange` gets only the fields that changed, such as `{ isSelected: false }`, and the parent
 * has to merge them into the service.
 */
type Props = { service: FoundService; onChange(part: Partial<FoundService>): void }

/** One service from the photo. She can open it to correct it. */
export function FoundCard({ service, onChange }: Props) {
  const { name, description, isSelected } = service
  // Lives in the card, so it starts closed again if the list unmounts and remounts it. Corrections
  // aren't lost then, since the parent holds them.
  const [isOpen, setOpen] = useState(false)
  const price = priceOf(service)
  // A duration of '45' with the type 'Fixed' reads '45 minutes (Fixed)'. Without a duration the
  // line is left out, and the spoken label skips it too.
  const duration = service.duration && withType(`${service.duration} minutes`, service.durationType)
  return (
    <View style={[styles.card, isSelected && styles.selected]}>
      <View style={styles.row}>
        <Pressable
          role="checkbox"
          label={[name, price, duration].filter(Boolean).join(', ')}
          checked={isSelected}
          haptic
          onPress={() => onChange({ isSelected: !isSelected })}
          style={styles.main}
        >
          <View style={styles.texts}>
            <ThemedText weight="500">{name}</ThemedText>
            {duration ? <ThemedText type="small">{duration}</ThemedText> : null}
            {description ? <ThemedText type="small">{description}</ThemedText> : null}
          </View>
          <ThemedText type="body" weight="600">
            {price}
          </ThemedText>
          <View style={styles.roomToEdit} />
          <Tick checked={isSelected} />
        </Pressable>
        <Pressable
          label={`Edit ${name}`}
          expanded={isOpen}
          onPress={() => setOpen(!isOpen)}
          style={styles.edit}
        >
          <Feather name={isOpen ? 'chevron-up' : 'edit-2'} size={18} color={Colors.textSecondary} />
        </Pressable>
      </View>
      {isOpen && <Corrections service={service} onChange={onChange} onDone={() => setOpen(false)} />}
    </View>
  )
}

/**
 * Leaves out the brackets when there is no type, so that no empty pair is shown.
 */
const withType = (text: string, type: string) => (type ? `${text} (${type})` : text)

/**
 * Returns an empty text without a price, even if a price type is set, so the type never stands
 * alone.
 */
function priceOf({ price, priceType }: FoundService): string {
  if (!price) return ''
  const { value } = readPrice(price)
  // While the price can't be read, her own text is shown behind a dollar sign: if 'abc' gives no
  // value, the card says '$abc'. This lets the card keep rendering while she is halfway through
  // typing a price.
  const text = value === undefined ? `$${price}` : formatMoney(value, { short: true })
  return withType(text, priceType)
}

/**
 * Each field reports its change at once, on every keystroke, so there is nothing left to save at
 * the end. 'Done' only closes the form and can't undo anything.
 */
const Corrections = ({ service, onChange, onDone }: Props & { onDone(): void }) => (
  <View style={styles.form}>
    <TextField
      label="Name"
      placeholder="Service name"
      value={service.name}
      onChangeText={name => onChange({ name })}
    />
    <PriceField value={service.price} onChangeText={price => onChange({ price })} />
    <TypeButtons
      label="Price type"
      selectedType={service.priceType}
      onSelect={priceType => onChange({ priceType })}
    />
    <DurationField value={service.duration} onChangeText={duration => onChange({ duration })} />
    <TypeButtons
      label="Duration type"
      selectedType={service.durationType}
      onSelect={durationType => onChange({ durationType })}
    />
    <TextField
      label="Description"
      placeholder="Add a description..."
      multiline
      value={service.description}
      onChangeText={description => onChange({ description })}
    />
    <Button label="Done" kind="secondary" icon="check" onPress={onDone} />
  </View>
)

/**
 * `roomToEdit` and `edit` have to match. The spacer has a gap of `spacing.s` on either side, so it
 * takes off two of them to leave exactly `touchSize` between price and tick: with a touch size of
 * 44 and a gap of 8, it is 28 wide. The edit button is laid over that space, set in from the right
 * by the row's padding and the tick. Changing the padding, the gap or the tick's size moves one
 * without the other.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: spacing.l,
    marginBottom: spacing.s,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
  },
  selected: { borderColor: Colors.primary, backgroundColor: Colors.highlight },
  row: { flexDirection: 'row', alignItems: 'center' },
  main: {
    flex: 1,
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.m,
  },
  texts: { flex: 1, gap: 2 },
  roomToEdit: { width: touchSize - 2 * spacing.s },
  // Between the price and the circle. It can't be inside the row, which is a button itself.
  edit: {
    position: 'absolute',
    right: spacing.m + tickSize,
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
  },
  form: { gap: spacing.l, padding: spacing.m, backgroundColor: Colors.background, borderRadius: radius.m },
})
