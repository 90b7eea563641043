import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { places } from '@/platform/places'
import type { AddressPart, PlaceSuggestion } from '@/platform/places/types'
import { touches } from '@/platform/touches'
import { configService } from '@/services/backend/configuration'
import { within } from '@/utils/timeout'
import { Pressable } from '../ui/buttons/pressable'
import { TextField } from '../ui/fields/text-field'
import { useTapOutside } from '../ui/forms/form-screen'
import { ThemedText } from '../ui/text/themed-text'

type Props = {
  street: string
  error?: string
  onChange(street: string): void
  /** The details of the place she chose are still loading. */
  isLookingUp: boolean
  /** Called when she chooses a place; its parts are still loading. */
  onFound(place: Promise<AddressPart[]>, onFilled: () => void): void
}

const pauseMs = 300

/** How long the look-up may take before she is left to type the address herself. */
const patienceMs = 5000

/** The street, typed or looked up. If the look-up fails, she just keeps typing. */
export function StreetField({ street, error, onChange, isLookingUp, onFound }: Props) {
  const { data: key = '' } = useQuery({
    queryKey: ['placesKey'],
    queryFn: () => configService.getGooglePlacesApiKey(),
  })
  const [typed, setTyped] = useState('')
  /** Changes left until the "Autofilled" badge goes. The first one may be just a correction. */
  const [autofilled, setAutofilled] = useState(0)
  const [isOpen, setOpen] = useState(false)
  const wanted = useSettled(typed.trim())
  const { data: suggestions = [] } = useQuery({
    queryKey: ['places', wanted],
    queryFn: () => places.suggest(key, wanted),
    enabled: Boolean(key && wanted && typed.trim()),
    retry: false,
  })

  const closing = useRef<ReturnType<typeof setTimeout>>(undefined)
  const open = () => {
    clearTimeout(closing.current)
    setOpen(true)
  }
  // Pressing a suggestion first takes the focus from the field, so the list has to stay until the press has counted. On a
  // phone, dragging the form to see the whole list also takes it, so there only a tap elsewhere closes the list.
  const close = () => {
    if (Platform.OS === 'web') closing.current = setTimeout(setOpen, 200, false)
  }
  const inside = useTapOutside(isOpen && Platform.OS !== 'web', () => setOpen(false))

  const choose = ({ id }: PlaceSuggestion) => {
    setTyped('')
    onFound(within(patienceMs, places.read(key, id)), () => setAutofilled(2))
  }
  const badge = isLookingUp ? 'Looking up...' : autofilled > 0 && 'Autofilled'

  return (
    <View {...inside} style={styles.aboveRest}>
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
        intro={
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
          setOpen(true)
          onChange(text)
        }}
      />
      {isOpen && typed.trim() !== '' && suggestions.length > 0 && (
        <View onFocus={open} onBlur={close} style={[styles.list, touches.reachOutside && styles.over]}>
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

/** The text, once she has stopped typing for a moment. */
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
  aboveRest: { zIndex: 1 },
  list: {
    marginTop: spacing.s,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  over: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.15)',
  },
  suggestion: {
    minHeight: touchSize,
    justifyContent: 'center',
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
  },
})
