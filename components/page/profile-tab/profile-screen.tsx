/*
 * Loads her design and her data, turns both into template props and draws the page with the
 * floating header over it. The design comes first, because it decides the template and the
 * colours; until the data has arrived a spinner shows in those colours. Parts that could not be
 * read don't hold the page back: a notice above the tab bar offers to load them again.
 */
import { useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing, tabBarHeight } from '@/constants/layout'
import { useFirstDesign, useProfileData, useTemplateSettings } from '@/hooks/data/page'
import { useUserId } from '@/hooks/data/user'
import type { Palette } from '@/utils/page/palette'
import { LoadFailed } from '../../ui/states/load-failed'
import { Outdated } from '../../ui/states/outdated'
import { BlurBackdrop } from '../../ui/surfaces/blur'
import { BarsOverPage } from '../bars-over-page'
import { TemplatePreviewComponent } from '../templates/template-preview'
import { buildTemplateProps, type TemplateProps } from '../templates/template-props'
import { CustomProfileHeader, useProfileHeaderHeight } from './custom-profile-header'

/** The profile tab: her page as her clients see it. */
export function ProfileScreen() {
  // All hooks stand before the first early return, since each render has to call them in the same
  // order.
  const userId = useUserId()
  const { bottom } = useSafeAreaInsets()
  const headerHeight = useProfileHeaderHeight()
  useFirstDesign(userId)
  const design = useTemplateSettings(userId)
  const { profileData, unread, isLoading, refetch } = useProfileData(userId)
  // Once the page has been shown, it stays while missing parts are read again.
  const [wasShown, setShown] = useState(!isLoading)
  // Goes from false to true once and never back while the screen is mounted, so a later
  // `isLoading` can't replace the page with the spinner. Data that is there on the first render
  // skips the spinner altogether.
  if (!isLoading && !wasShown) setShown(true)

  // Without settings there is no template to draw. An error offers another try; without one they
  // are still on their way.
  if (!design.settingsReady) {
    if (!design.error) return <PageLoading />
    return (
      <View style={styles.centred}>
        <LoadFailed error={design.error} onRetry={refetch} />
      </View>
    )
  }
  const { templateSettings } = design
  const { templateId } = templateSettings
  const props = buildTemplateProps({
    templateId,
    isHers: true,
    profileData,
    unread,
    templateSettings,
  })
  // The colours come from the settings alone at this point, so the change from spinner to page
  // doesn't flash another ground.
  if (!wasShown) return <PageLoading {...props.colors} />
  // Used twice: behind the whole screen, and by the header to choose buttons that suit it.
  const backgroundColor = toScreenBackground(props)
  // Adds the notice's height to the room kept free at the bottom, so the end of the page can still
  // be scrolled clear of it.
  const isIncomplete = unread.length > 0
  return (
    <View style={[styles.screen, { backgroundColor }]}>
      <BlurBackdrop
        backdrop={
          <BarsOverPage top={headerHeight} bottom={tabBarHeight + (isIncomplete ? noticeHeight : 0)}>
            <TemplatePreviewComponent templateKey={templateId} {...props} />
          </BarsOverPage>
        }
      >
        <CustomProfileHeader username={props.username} backgroundColor={backgroundColor} />
      </BlurBackdrop>
      {isIncomplete && (
        <View style={[styles.notice, { bottom: bottom + tabBarHeight }]}>
          <Outdated text="Part of your page could not be loaded." onRetry={refetch} />
        </View>
      )}
    </View>
  )
}

/** Has the colours of her page once they are known. */
const PageLoading = ({ background = Colors.backgroundTertiary, primary = '#111' }: Partial<Palette>) => (
  <View style={[styles.centred, { backgroundColor: background }]}>
    {/* `aria-label` would not reach a phone. */}
    <ActivityIndicator accessibilityLabel="Loading" size="large" color={primary} />
  </View>
)

/** The colour behind the upper edge of the page. */
const toScreenBackground = ({ colors, wallpaperType, blurVariant }: TemplateProps) =>
  wallpaperType === 'blur' && blurVariant === 'default' ? colors.wallpaperSecondary : colors.background

/**
 * Shared by the notice's style and the room kept for it; a text that needs more would not be given
 * it.
 */
const noticeHeight = 60

const styles = StyleSheet.create({
  screen: { flex: 1 },
  centred: { flex: 1, justifyContent: 'center' },
  notice: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: noticeHeight,
    paddingTop: spacing.s,
    backgroundColor: Colors.background,
  },
})
