import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing, touchSize } from '@/constants/layout'
import { places } from '@/platform/places'
import type { PlaceSuggestion } from '@/platform/places/types'
import { configService } from '@/services/backend/configuration'
import { type RequiredField, toAddress } from '@/utils/address'
import { Pressable } from '../ui/pressable'
import { TextField } from '../ui/text-field'
import { ThemedText } from '../ui/themed-text'

type Props = {
  street: string
  error?: string
  onChange(street: string): void
  /** She has chosen one of the suggested addresses. */
  onFound(address: Record<RequiredField, string>): void
}

const pauseMs = 300

/** The street, typed or looked up. When the look-up fails she goes on typing. */
export function StreetField({ street, error, onChange, onFound }: Props) {
  const { data: key = '' } = useQuery({
    queryKey: ['placesKey'],
    queryFn: () => configService.getGooglePlacesApiKey(),
  })
  const [typed, setTyped] = useState('')
  /** How many changes it takes until the street no longer counts as autofilled: the first may be a mere correction. */
  const [autofilled, setAutofilled] = useState(0)
  const [isFocused, setFocused] = useState(false)
  const { data: suggestions = [] } = useQuery({
    queryKey: ['places', useSettled(typed.trim())],
    queryFn: ({ queryKey }) => places.suggest(key, String(queryKey[1])),
    enabled: Boolean(key && typed.trim()),
    retry: false,
  })

  /** What she has typed since counts more than a late answer. */
  const latest = useRef(0)
  const choose = async ({ id }: PlaceSuggestion) => {
    setTyped('')
    latest.current += 1
    const mine = latest.current
    const parts = await places.read(key, id).catch(() => [])
    if (parts.length === 0 || mine !== latest.current) return
    onFound(toAddress(parts))
    setAutofilled(2)
  }

  return (
    <View>
      <TextField
        label="Street Address"
        placeholder="Enter street address"
        corner={autofilled > 0 ? <ThemedText style={styles.badge}>Autofilled</ThemedText> : undefined}
        hint={
          key
            ? 'Search to auto-fill the address, or type it manually.'
            : 'Address lookup is unavailable right now. Enter the address manually.'
        }
        error={error}
        autoComplete="off"
        value={street}
        onFocus={() => setFocused(true)}
        // The press on a suggestion takes the focus away before it counts.
        onBlur={() => setTimeout(() => setFocused(false), 200)}
        onChangeText={text => {
          latest.current += 1
          setAutofilled(left => left - 1)
          setTyped(text)
          onChange(text)
        }}
      />
      {isFocused && typed.trim() !== '' && suggestions.length > 0 && (
        <View style={styles.list}>
          {suggestions.map(place => (
            <Pressable
              key={place.id}
              label={place.description}
              onPress={() => choose(place)}
              style={styles.suggestion}
            >
              <ThemedText style={styles.text}>{place.description}</ThemedText>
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
  badge: {
    paddingHorizontal: spacing.s,
    borderRadius: radius.s,
    fontSize: fontSize.caption,
    lineHeight: 20,
    fontWeight: '600',
    color: Colors.primaryDark,
    backgroundColor: Colors.primaryLight,
  },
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
  text: { fontSize: fontSize.body, lineHeight: 20 },
})
