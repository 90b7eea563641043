import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Button } from '../ui/buttons/button'
import { ThemedText } from '../ui/text/themed-text'

/** Replaces the free times when her calendar, hours or rules can't be read, since any of them might be taken. */
export function TimesFailed({ onRetry }: { onRetry(): Promise<unknown> }) {
  const [isTrying, setTrying] = useState(false)
  const retry = async () => {
    setTrying(true)
    await onRetry()
    setTrying(false)
  }
  return (
    <View style={styles.box}>
      <Feather name="alert-triangle" size={24} color={Colors.warning} />
      <ThemedText style={styles.text}>Unable to load available times</ThemedText>
      <Button kind="secondary" label="Retry" busy={isTrying} onPress={retry} />
    </View>
  )
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: spacing.m, padding: spacing.l },
  text: { textAlign: 'center' },
})
