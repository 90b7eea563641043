import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { places } from '@/platform/places'
import type { AddressPart, PlaceSuggestion } from '@/platform/places/types'
import { configService } from '@/services/backend/configuration'
import { within } from '@/utils/timeout'
import { Pressable } from '../ui/buttons/pressable'
import { TextField } from '../ui/fields/text-field'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  street: string
  error?: string
  onChange(street: string): void
  /** A place that she has chosen is being read. */
  isLookingUp: boolean
  /** She has chosen a place, whose parts are on their way. */
  onFound(place: Promise<AddressPart[]>, onFilled: () => void): void
}

const pauseMs = 300

/** Sooner than this a place is there, or she types it by hand. */
const patienceMs = 5000

/** The street, typed or looked up. When the look-up fails she goes on typing. */
export function StreetField({ street, error, onChange, isLookingUp, onFound }: Props) {
  const { data: key = '' } = useQuery({
    queryKey: ['placesKey'],
    queryFn: () => configService.getGooglePlacesApiKey(),
  })
  const [typed, setTyped] = useState('')
  /** How many changes it takes until the street no longer counts as autofilled: the first may be a mere correction. */
  const [autofilled, setAutofilled] = useState(0)
  const [isOpen, setOpen] = useState(false)
  const { data: suggestions = [] } = useQuery({
    queryKey: ['places', useSettled(typed.trim())],
    queryFn: ({ queryKey }) => places.suggest(key, String(queryKey[1])),
    enabled: Boolean(key && typed.trim()),
    retry: false,
  })

  const closing = useRef<ReturnType<typeof setTimeout>>(undefined)
  const open = () => {
    clearTimeout(closing.current)
    setOpen(true)
  }
  // The press on a suggestion takes the focus away before it counts.
  const close = () => {
    closing.current = setTimeout(setOpen, 200, false)
  }

  const choose = ({ id }: PlaceSuggestion) => {
    setTyped('')
    onFound(within(patienceMs, places.read(key, id)), () => setAutofilled(2))
  }
  const badge = isLookingUp ? 'Looking up...' : autofilled > 0 && 'Autofilled'

  return (
    <View>
      <TextField
        label="Street Address"
        placeholder="Enter street address"
        corner={
          badge ? (
            <ThemedText type="caption" color="primaryDark" weight="600" style={styles.badge}>
              {badge}
            </ThemedText>
          ) : undefined
        }
        hint={
          key
            ? 'Search to auto-fill the address, or type it manually.'
            : 'Address lookup is unavailable right now. Enter the address manually.'
        }
        error={error}
        autoComplete="off"
        value={street}
        onFocus={open}
        onBlur={close}
        onChangeText={text => {
          setAutofilled(left => left - 1)
          setTyped(text)
          onChange(text)
        }}
      />
      {isOpen && typed.trim() !== '' && suggestions.length > 0 && (
        <View onFocus={open} onBlur={close} style={styles.list}>
          {suggestions.map(place => (
            <Pressable
              key={place.id}
              label={place.description}
              onPress={() => choose(place)}
              style={styles.suggestion}
            >
              <ThemedText type="body">{place.description}</ThemedText>
            </Pressable>
          ))}
        </View>
      )}
    </View>
  )
}

/** The text once she has paused. */
function useSettled(text: string): string {
  const [settled, setSettled] = useState(text)
  useEffect(() => {
    const timer = setTimeout(() => setSettled(text), pauseMs)
    return () => clearTimeout(timer)
  }, [text])
  return settled
}

const styles = StyleSheet.create({
  badge: { paddingHorizontal: spacing.s, borderRadius: radius.s, backgroundColor: Colors.primaryLight },
  list: {
    marginTop: spacing.s,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  suggestion: {
    minHeight: touchSize,
    justifyContent: 'center',
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
  },
})
