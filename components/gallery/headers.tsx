/*
 * Draws the headers of screens outside any navigator, each in a low frame with a line of text
 * behind it. The options come from the same builder for four cases: a plain title, a save button,
 * buttons of one's own on both sides, and a long title with saving disabled. The last frame shows
 * the header that is a component of its own.
 */
import { Header, SafeAreaProviderCompat } from 'expo-router/react-navigation'
import { StyleSheet, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { BackHeader } from '../ui/headers/back-header'
import { HeaderButton } from '../ui/headers/header-button'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { ThemedText } from '../ui/text/themed-text'

const save = () => showToast('Saved')

const stackHeaders = [
  buildStackHeaderOptions({ title: 'Analytics' }),
  buildStackHeaderOptions({ title: 'Policies', showSaveButton: true, onSave: save }),
  buildStackHeaderOptions({
    title: '3 selected',
    // Both buttons of the selection only show the toast for saving, since nothing is selected
    // here.
    headerLeft: () => <HeaderButton label="Cancel" color="textSecondary" onPress={save} />,
    headerRight: () => <HeaderButton label="Delete" color="error" onPress={save} />,
  }),
  buildStackHeaderOptions({
    title: 'A title that is much too long for its place',
    showSaveButton: true,
    onSave: save,
    saveDisabled: true,
  }),
]

/**
 * The options for a search bar are taken out, so that they don't reach Header with the rest. The
 * title is also the key, so the titles in the list have to differ.
 */
export function HeaderParts() {
  return (
    <SafeAreaProviderCompat style={styles.headers}>
      {stackHeaders.map(({ title = '', headerTitleStyle, headerSearchBarOptions: _, ...options }) => (
        <View key={title} style={styles.screen}>
          <Header {...options} title={title} headerTitleStyle={headerTitleStyle} />
          <ThemedText style={styles.under}>What scrolls under the header stays in the background.</ThemedText>
        </View>
      ))}
      <View style={styles.screen}>
        <BackHeader title="Request Details" right={<HeaderButton label="Save" onPress={save} />} />
        <ThemedText style={styles.under}>What scrolls under the header stays in the background.</ThemedText>
      </View>
    </SafeAreaProviderCompat>
  )
}

/**
 * The text starts 30 from the top of a frame 96 high and lies behind the header through its
 * negative zIndex, so it shows how far the header covers it. What goes beyond the frame is cut
 * off.
 */
const styles = StyleSheet.create({
  headers: { flexBasis: 'auto', gap: spacing.l },
  screen: { height: 96, backgroundColor: Colors.background, overflow: 'hidden' },
  under: { position: 'absolute', top: 30, zIndex: -1, paddingHorizontal: spacing.s },
})
