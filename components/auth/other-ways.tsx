/*
 * Offers the providers as an alternative to e-mail, with the legal links below, for both the login
 * and the sign-up screen. Each button prepares its own function for opening the provider's page
 * and passes it to the caller's handler along with the strategy. What happens after the page
 * closes, including activating the session and showing errors, is left to that handler.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { openLegalPage } from '@/actions/open-legal-page'
import { Colors } from '@/constants/colors'
import { AuthStrategy } from '@/constants/enums'
import { fontSize, radius, spacing } from '@/constants/layout'
import { useOAuthFlow } from '@/platform/sign-in'
import { Pressable } from '../ui/buttons/pressable'
import { GoogleMark } from '../ui/surfaces/google-mark'
import { ThemedText } from '../ui/text/themed-text'
import { TextLink } from './text-link'

/** `openPage` opens the provider's page, which both signs in and creates accounts. */
export type OnProvider = (strategy: AuthStrategy, openPage: ReturnType<typeof useOAuthFlow>) => Promise<void>

/** Google and Apple instead of an e-mail address, and the terms that apply to every way of signing in. */
export const OtherWays = ({ onSelect }: { onSelect: OnProvider }) => (
  <View style={styles.ways}>
    <ThemedText style={styles.note}>Or</ThemedText>
    <View style={styles.providers}>
      <Provider strategy={AuthStrategy.Google} name="Google" icon={<GoogleMark />} onSelect={onSelect} />
      <Provider
        strategy={AuthStrategy.Apple}
        name="Apple"
        icon={<Ionicons name="logo-apple" size={20} color={Colors.textPrimary} />}
        onSelect={onSelect}
      />
    </View>
    <View style={styles.terms}>
      <ThemedText style={styles.note}>By continuing, you agree to Orvi's </ThemedText>
      <TextLink label="Terms of Use" onPress={() => openLegalPage('terms')} style={styles.note} />
      <ThemedText style={styles.note}> and </ThemedText>
      <TextLink label="Privacy Policy" onPress={() => openLegalPage('privacy-policy')} style={styles.note} />
      <ThemedText style={styles.note}>.</ThemedText>
    </View>
  </View>
)

/**
 * The name is needed although only the icon is drawn: it becomes the label that a screen reader
 * speaks.
 */
type ProviderProps = {
  strategy: AuthStrategy
  name: string
  icon: ReactElement
  onSelect: OnProvider
}

/**
 * A component of its own, because useOAuthFlow is a hook: it must run during render, once for each
 * strategy, and cannot be called from the press handler.
 */
function Provider({ strategy, name, icon, onSelect }: ProviderProps) {
  const openPage = useOAuthFlow(strategy)
  // The promise from onSelect is neither awaited nor caught here, so a handler has to deal with
  // its own failures.
  return (
    <Pressable
      label={`Continue with ${name}`}
      onPress={() => onSelect(strategy, openPage)}
      style={styles.provider}
    >
      {icon}
    </Pressable>
  )
}

/**
 * The sentence about the terms consists of separate elements in a row, so flexWrap is what lets it
 * break onto a second line. The shared note style keeps the links and the words around them at one
 * size and line height.
 */
const styles = StyleSheet.create({
  ways: { gap: spacing.m },
  providers: { flexDirection: 'row', gap: spacing.m },
  provider: {
    flex: 1,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.l,
  },
  terms: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  note: { fontSize: fontSize.caption, lineHeight: 18, textAlign: 'center', color: Colors.textSecondary },
})
