/*
 * Fills the screen with one centred sentence saying that it doesn't exist, marked as a heading for
 * screen readers. It needs no props.
 */
import { StyleSheet } from 'react-native'
import { ThemedText } from './themed-text'
import { ThemedView } from './themed-view'

export function NotFoundScreen() {
  return (
    <ThemedView style={styles.screen}>
      <ThemedText type="title" role="heading" style={styles.text}>
        This screen doesn't exist.
      </ThemedText>
    </ThemedView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20 },
  text: { textAlign: 'center' },
})
