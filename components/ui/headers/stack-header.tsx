import Ionicons from '@expo/vector-icons/Ionicons'
import type { NativeStackNavigationOptions } from 'expo-router'
import type { ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { fontSize, spacing, touchSize } from '@/constants/layout'
import { BackButton } from '../buttons/back-button'
import { HeaderButton } from './header-button'
import { HeaderFade } from './header-fade'

type Arguments = {
  title?: string
  /** Takes the place of the back button. */
  headerLeft?(): ReactNode
  /** Called once, while the options are built. */
  headerRight?(): ReactNode
  /** Together with `onSave`, puts a save button in place of `headerRight`. */
  showSaveButton?: boolean
  onSave?(): unknown
  saveDisabled?: boolean
  /** Where the back button leads when there is no screen to go back to. */
  backFallbackPath?: string
  headerTransparent?: boolean
}

/**
 * The header of a screen in a stack. When it has to change, the screen builds new options and gives them to its
 * navigator.
 */
export function buildStackHeaderOptions({
  title,
  headerLeft,
  headerRight,
  showSaveButton = false,
  onSave,
  saveDisabled = false,
  backFallbackPath = '/main/dashboard',
  headerTransparent = true,
}: Arguments): NativeStackNavigationOptions {
  const right =
    showSaveButton && onSave ? (
      <HeaderButton label="Save" disabled={saveDisabled} onPress={onSave} />
    ) : (
      headerRight?.()
    )
  return {
    headerShown: true,
    title,
    headerTitleAlign: 'center',
    headerTitleStyle: styles.title,
    headerTransparent,
    headerBackground: headerTransparent ? () => <HeaderFade /> : undefined,
    headerBackButtonDisplayMode: 'minimal',
    headerLeft: () =>
      headerLeft ? (
        <View style={styles.left}>{headerLeft()}</View>
      ) : (
        <BackButton label="Back" fallbackPath={backFallbackPath} style={styles.left}>
          <Ionicons name="chevron-back" size={24} color={Colors.textPrimary} />
        </BackButton>
      ),
    headerRight: right ? () => <View style={styles.right}>{right}</View> : undefined,
  }
}

/** On a phone, the header keeps its distance from the edges by itself. */
const edge = Platform.OS === 'web' ? spacing.s : 0

const styles = StyleSheet.create({
  // Otherwise the navigator uses a font of its own.
  title: { fontFamily: 'System', fontSize: fontSize.body, fontWeight: 'bold', color: Colors.text },
  left: { minWidth: touchSize, height: touchSize, justifyContent: 'center', marginLeft: edge },
  right: { marginRight: edge },
})
