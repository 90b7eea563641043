/*
 * Shows a card whose head folds a list of reasons for failed identity checks in and out. The open
 * state is local, so the card is folded again whenever it is mounted anew. The texts are fixed and
 * don't depend on the result of her own check.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'
import { Bullets } from './bullets'

/**
 * Bullets uses each text as its key, so no two may be the same.
 */
const issues = [
  'Glare, blur, or low light hides key text and your photo.',
  'Edges or corners are cropped or the ID is partially covered.',
  'The ID is expired, damaged, or looks altered.',
  'Your name, birth date, or address doesn’t match your Stripe details.',
  'Photocopies, screenshots, or edited images are rejected.',
]

/** Common reasons why an identity check fails, folded away at first. */
export function CommonFailures() {
  // Drives the label on the right, the chevron, the expanded state for screen readers and the
  // details, so they can't disagree. Folded details are not rendered at all.
  const [isOpen, setOpen] = useState(false)
  return (
    <View style={styles.card}>
      <Pressable
        label="Common failures"
        expanded={isOpen}
        repeats
        onPress={() => setOpen(!isOpen)}
        style={styles.head}
      >
        <Feather name="alert-triangle" size={18} color={Colors.warningDark} />
        <ThemedText type="label" weight="600" style={styles.title}>
          Common failures
        </ThemedText>
        <ThemedText type="small">{isOpen ? 'Hide' : 'See details'}</ThemedText>
        <Feather name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={Colors.textSecondary} />
      </Pressable>
      {isOpen && (
        <View style={styles.details}>
          <ThemedText type="label" weight="600" style={styles.title}>
            Make sure your ID is readable.
          </ThemedText>
          <ThemedText type="small">
            Most verification failures happen because the document photo doesn’t pass checks. Here are the
            most common issues:
          </ThemedText>
          <Bullets lines={issues} />
        </View>
      )}
    </View>
  )
}

/**
 * The title's flex pushes the "See details" label and chevron to the right edge. Only the details
 * have bottom padding, so the folded card is no taller than its head.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: spacing.l, borderRadius: radius.m, backgroundColor: Colors.cardHighlight },
  head: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  title: { flex: 1 },
  details: { gap: spacing.s, paddingBottom: spacing.l },
})
