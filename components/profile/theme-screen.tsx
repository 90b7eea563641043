/*
 * Lets her choose one of the ready-made themes and save it to her account. The user's record
 * supplies the current theme, a pick changes only the form's value, and the button in the header
 * saves it. The header stands from the start, while the tiles wait for the record.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, spacing } from '@/constants/layout'
import { changeAccount, userQuery, useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { ReadsWait } from '../ui/forms/settings-page'
import { BackHeader } from '../ui/headers/back-header'
import { HeaderButton } from '../ui/headers/header-button'
import { ThemedText } from '../ui/text/themed-text'
import { ThemeSelector } from './theme-selector'

/** The colours that her page begins with. Once she has designed it, they are only two of the choices there. */
export function ThemeScreen() {
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const user = useRecent(userQuery(userId))
  // Undefined means that the record isn't read yet, so there are no values to edit. Once it is, a
  // theme of null or 0, or a record of null, becomes theme 1, and that tile shows as selected
  // although she never picked it.
  const { values, hasChanges, isSaving, change, save } = useSettings(
    user.data === undefined ? undefined : { theme_id: user.data?.theme_id || 1 },
    { save: changes => changeAccount(userId, changes), failure: 'Failed to save theme' },
  )
  return (
    <View style={styles.screen}>
      <BackHeader
        title="Theme"
        right={
          <HeaderButton
            label={isSaving ? 'Saving...' : 'Save'}
            busy={isSaving}
            disabled={!hasChanges}
            onPress={save}
          />
        }
      />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}>
        {values ? (
          <>
            <ThemedText role="heading" type="heading">
              Select a theme
            </ThemedText>
            <ThemeSelector
              selectedThemeId={values.theme_id}
              onSelectTheme={theme_id => change({ theme_id })}
            />
          </>
        ) : (
          <ReadsWait reads={[user]} failure="Your theme could not be loaded" />
        )}
      </ScrollView>
    </View>
  )
}

/**
 * `column` is spread first, so the gap and padding given here win over any that it brings. The
 * bottom padding in the screen wins in turn and adds the safe area.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  content: { ...column, gap: spacing.xl, padding: spacing.l },
})
