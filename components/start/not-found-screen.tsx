/*
 * Shows a fixed message with a single way on, a link to the dashboard.
 */
import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

/**
 * The link replaces this screen instead of opening the dashboard above it, so that going back
 * doesn't lead to the missing screen again.
 */
export const NotFoundScreen = () => (
  <View style={styles.screen}>
    <ThemedText role="heading" type="title" style={styles.text}>
      This screen doesn't exist.
    </ThemedText>
    <Pressable
      role="link"
      label="Go to dashboard!"
      onPress={() => router.replace('/main/(tabs)/dashboard')}
      style={styles.link}
    >
      <ThemedText type="link">Go to dashboard!</ThemedText>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: Colors.background,
  },
  text: { textAlign: 'center' },
  link: { marginTop: 15, paddingVertical: 15 },
})
