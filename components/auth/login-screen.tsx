/*
 * Shows the sign-in choices to a returning user and carries out sign-in through a provider.
 * Choosing e-mail replaces this screen with the sign-in route. Choosing a provider hands
 * onSelectAuth the function that opens the provider's page; the session id that comes back has to
 * be activated before she counts as signed in. While the screen is mounted, the browser is kept
 * warm for that page.
 */
import { router } from 'expo-router'
import { coolDownAsync, warmUpAsync } from 'expo-web-browser'
import { useEffect } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { column, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { currentUserId } from '@/platform/session'
import { setActive } from '@/platform/sign-in'
import { breadcrumb, logAnalyticsEvent, logAppError, logAppEvent } from '@/services/backend/log'
import { Button } from '../ui/buttons/button'
import { FormHeading } from '../ui/forms/form-heading'
import { GlassContainer } from '../ui/surfaces/glass-container'
import { type OnProvider, OtherWays } from './other-ways'

/** For returning users: by e-mail on the next screen, or right here with Google or Apple. */
export function LoginScreen() {
  // The larger of the inset and spacing.l becomes the bottom padding, so an inset of 0 still
  // leaves spacing.l below the last line.
  const { bottom } = useSafeAreaInsets()
  useWarmUpBrowser()
  useEffect(() => breadcrumb('Login: Screen opened'), [])

  const onSelectAuth: OnProvider = async (strategy, openPage) => {
    breadcrumb(`Login: ${strategy} chosen`)
    try {
      const { createdSessionId } = await openPage()
      // Coming back without a session id is no exception here, so it gets its own alert and is not
      // logged as an error.
      if (!createdSessionId) {
        return showAlert('Authentication Error', 'Failed to create session. Please try again.')
      }
      // Activation comes before the logging, because currentUserId is read for the analytics event
      // and should name the user who has just signed in.
      await setActive(createdSessionId)
      breadcrumb('Login: Signed in')
      const platform = 'android'
      void logAnalyticsEvent('sign_in', {
        method: strategy,
        platform,
        userId: currentUserId() ?? 'unknown',
        source: 'screen',
      })
      void logAppEvent('fb_mobile_login', { fb_registration_method: strategy })
    } catch (error) {
      // Reached when either the provider's page or the activation fails.
      void logAppError(error, 'onSelectAuth', 'Login', null, {
        oauth_strategy: strategy,
        modal_source: false,
      })
      showAlert('Authentication Error', 'There was a problem signing in. Please try again.')
    }
  }

  return (
    <GlassContainer style={styles.sheet}>
      <ScrollView
        nestedScrollEnabled
        contentContainerStyle={[styles.content, { paddingBottom: Math.max(bottom, spacing.l) }]}
      >
        <FormHeading
          icon="user"
          title="Welcome back"
          subtitle={'Customize your site, accept payments and\nmanage client bookings'}
        />
        <Button
          label="Continue with Email"
          icon="mail"
          onPress={() => router.replace('/(auth)/intro/sign-in')}
        />
        <OtherWays onSelect={onSelectAuth} />
      </ScrollView>
    </GlassContainer>
  )
}

/** Warms up the phone's browser, so that the provider's page opens sooner. */
function useWarmUpBrowser() {
  useEffect(() => {
    // A failed warm-up is ignored, because it only costs the head start; the page can still be
    // opened.
    warmUpAsync().catch(() => {})
    return () => void coolDownAsync().catch(() => {})
  }, [])
}

const styles = StyleSheet.create({
  sheet: { flex: 1 },
  content: {
    ...column,
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.xl,
  },
})
