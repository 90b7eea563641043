/*
 * Loads the account, makes its design the starting point of a history of changes, and shows the
 * page with that design under the editing controls. Edits from the tabs go through `change` into
 * the history and come back as `settings`, from which the page is drawn; `useSave` sends the
 * design only when she presses Save. Leaving is guarded on two levels: a tab can be given up,
 * which brings back the design it was opened with, and the whole editor can be left without
 * saving. A successful save closes the editor by itself.
 */
import { useIsFocused } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { StatusBar, StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { showToast } from '@/actions/toast'
import { useLinkOrder } from '@/hooks/data/links'
import { toPageDesign, useProfileData, useTemplateSettings } from '@/hooks/data/page'
import { changeDesign, userQuery, useUserId } from '@/hooks/data/user'
import { useLeave } from '@/hooks/use-leave'
import { useRecent } from '@/hooks/use-settings'
import { useUnsavedChanges } from '@/hooks/use-unsaved-changes'
import { showAlert } from '@/platform/alert'
import { logAppEvent } from '@/services/backend/log'
import type { Design } from '@/services/page/design'
import { type TemplateSettings, toDesign, toTemplateSettings } from '@/services/page/template-settings'
import { getBackdropVariant } from '@/utils/page/overlay'
import { getAdaptiveColors } from '@/utils/page/template-colors'
import { changedFields } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { playSuccess } from '../../ui/motion/haptics'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { Outdated } from '../../ui/states/outdated'
import { BlurBackdrop } from '../../ui/surfaces/blur'
import { BarsOverPage } from '../bars-over-page'
import { StyleManager } from '../style/style-manager'
import { getStyleTitle } from '../style/style-title'
import { TemplatePreviewComponent } from '../templates/template-preview'
import { buildTemplateProps, type TemplateHandle } from '../templates/template-props'
import { useChangeHistory } from './change-history'
import { DiscardChangesModal } from './discard-changes-modal'
import { EditModeBackground } from './edit-mode-background'
import { EditModeNavBar } from './edit-mode-nav-bar'
import { changeSections, isLastVisible, toggleSection, withFittingFonts } from './edit-rules'
import { placePreview } from './preview-place'
import { SectionsManager } from './sections-manager'
import { TabControls } from './tab-controls'
import { useCustomizationTab } from './use-customization-tab'
import { useEditModeAnimations } from './use-edit-mode-animations'
import { useEditModeSizes } from './use-edit-mode-sizes'

type History = ReturnType<typeof useChangeHistory>

/** The editor of her page. It shows the page itself, and clients see her changes once she has saved them. */
export function EditModeScreen() {
  const userId = useUserId()
  const leave = useLeave(profileTab)
  const { data: account, error, refetch } = useRecent(userQuery(userId))
  /** Her account as it was when she began. */
  const [first, setFirst] = useState(account)
  // Set while rendering, so React draws again at once, and the condition is false from then on.
  // Later readings of the account don't touch `first`, so a refetch can't replace what her changes
  // are compared with.
  if (first === undefined && account !== undefined) setFirst(account)
  const history = useChangeHistory(first === undefined ? undefined : withFittingFonts(toPageDesign(first)))
  // What she saw last will do until her design has been read again.
  const { templateSettings } = useTemplateSettings(userId)
  // `history.design` can be edited, while `templateSettings` can only be looked at. With the
  // latter alone, the page shows without the dock and Save stays switched off.
  const settings = history.design ?? templateSettings
  const isFocused = useIsFocused()
  return (
    <View style={styles.screen}>
      <StatusBar hidden={isFocused} />
      {settings ? (
        <Editor settings={settings} history={history} stored={first?.design} />
      ) : (
        <>
          <View style={styles.centred}>
            {error ? <LoadFailed error={error} onRetry={refetch} /> : <Loading />}
          </View>
          <TabControls variant="light" canConfirm={false} confirmLabel="Save" onClosePress={leave} />
        </>
      )}
      {settings && error && !history.design && (
        <View style={styles.notice}>
          <Outdated text="Your design could not be loaded, so it can't be changed yet." onRetry={refetch} />
        </View>
      )}
    </View>
  )
}

type Props = {
  settings: TemplateSettings
  history: History
  /** What she began with, if it was stored. */
  stored: Design | null | undefined
}

function Editor({ settings, history, stored }: Props) {
  const userId = useUserId()
  const { profileData, unread } = useProfileData(userId)
  const reorderLinks = useLinkOrder()
  // `design` can be undefined while `settings` is already there, so the code below has to allow
  // for that.
  const { design, canUndo, canRedo, change } = history

  const { tab, isClosing, openTab, closeTab } = useCustomizationTab()
  /** Her design when the tab was opened. */
  const [former, setFormer] = useState<TemplateSettings>()
  /** The style tab shows fonts instead of colours. */
  const [isFontMode, setFontMode] = useState(false)
  /** Her design when the style tab began to show colours. */
  const [uncolored, setUncolored] = useState<TemplateSettings>()
  const { isSaving, saved, save } = useSave(userId, profileData.avatarUrl, stored)
  // While this is true the page takes no touches, the controls are told to rest, and attempts to
  // leave are dropped.
  const isResting = isSaving || isClosing

  const leave = useLeave(profileTab)
  // The dialog shows as long as this is set. It carries what 'Discard Changes' will do: give up
  // the tab or leave the editor.
  const [question, setQuestion] = useState<{ discard(): void }>()
  const discardTab = () => {
    // If a field differs, the edit hands back the whole former design. Otherwise it gives
    // undefined, as `toggleSection` does when there is nothing to change.
    if (former) change(now => (Object.keys(changedFields(now, former)).length > 0 ? former : undefined))
    closeTab()
  }
  const askToLeaveTab = () => setQuestion({ discard: discardTab })
  // The comparison is by identity: `save` puts the very object it was given into `saved`, so this
  // turns false after a save and leaving is no longer held. Steps she has undone count as long as
  // she can redo them.
  const hasChanges = (canUndo || canRedo) && design !== saved?.design
  // The order of the cases matters. Back first closes an open question, then asks about the open
  // tab, and only without either asks about the whole editor. Other ways out ask about the whole
  // editor even if a tab is open. `go` is kept in the question, so the dialog can finish the
  // departure that was held.
  useUnsavedChanges(hasChanges || tab !== null || isSaving, profileTab, (go, isBack) => {
    if (isResting) return
    // Back does what the dialog's first button does.
    if (isBack && question) setQuestion(undefined)
    else if (isBack && tab) askToLeaveTab()
    else setQuestion({ discard: go })
  })
  // As an effect event it sees the latest `leave`, without making the effect below run again when
  // that changes.
  const close = useEffectEvent(() => {
    leave()
    // No cleanup stops this timer, so the message still appears once the editor is gone.
    setTimeout(() => {
      playSuccess()
      showToast('✨ Saved!', { isAtTop: true })
    }, untilClosedMs)
  })
  // The screen is held until it has been drawn with the saved design.
  useEffect(() => {
    if (saved) close()
  }, [saved])

  const { width, height, top, previewTop, sized } = useEditModeSizes()
  const insets = useSafeAreaInsets()
  // The size of the window stands in until the page has been laid out and measured.
  const [page, setPage] = useState({ width, height })
  const { previewMotion, barFade, dockMotion, animatePreviewFeedback } = useEditModeAnimations(
    tab !== null,
    isClosing,
    placePreview(tab, { width, height }, page, top),
  )
  const step = (direction: 'undo' | 'redo') => {
    change(direction)
    if (!tab) animatePreviewFeedback()
  }
  const steps = { canUndo, canRedo, undo: () => step('undo'), redo: () => step('redo') }

  const template = useRef<TemplateHandle>(null)
  const { colorScheme, customColors, wallpaperType, gradientStyle, templateId } = settings
  // Of its own, so that what only needs the colours isn't drawn again after other changes.
  const colors = getAdaptiveColors(colorScheme, customColors, { wallpaperType, gradientStyle })
  // Links can be moved only in the sections tab. Their order goes through `reorderLinks` and not
  // through `change`, so it is no step in the history.
  const pageProps = buildTemplateProps({
    templateId,
    isHers: true,
    profileData,
    unread,
    templateSettings: settings,
    onLinksReorder: tab === 'sections' ? reorderLinks : undefined,
  })
  // The style tab takes 'dark' instead, since `EditModeBackground` gets `darkGround` there.
  const variant = getBackdropVariant(colors.background)

  return (
    <View style={[styles.screen, styles.editor, { backgroundColor: colors.background }]}>
      <BlurBackdrop
        backdrop={
          <>
            <EditModeBackground
              avatarUrl={profileData.avatarUrl}
              color={tab === 'style' ? darkGround : colors.background}
            />
            <Animated.View
              onLayout={({ nativeEvent: { layout } }) =>
                setPage({ width: layout.width, height: layout.height })
              }
              style={[styles.page, previewMotion]}
            >
              <View style={[styles.screen, tab && styles.smallPage, isResting && styles.resting]}>
                <BarsOverPage top={previewTop - insets.top} bottom={sized(104)}>
                  <TemplatePreviewComponent
                    ref={template}
                    templateKey={templateId}
                    activeCustomizationTab={tab}
                    {...pageProps}
                    colors={colors}
                  />
                </BarsOverPage>
              </View>
            </Animated.View>
          </>
        }
      >
        {tab ? (
          <TabControls
            key={tab}
            {...(tab === 'style'
              ? { variant: 'dark', steps, title: getStyleTitle(settings, uncolored, isFontMode) }
              : { variant })}
            fade={barFade}
            isResting={isResting}
            onClosePress={askToLeaveTab}
            onConfirmPress={closeTab}
          />
        ) : (
          <TabControls
            variant={variant}
            isResting={isResting}
            steps={steps}
            confirmLabel={isSaving ? 'Saving...' : 'Save'}
            canConfirm={design !== undefined}
            onClosePress={leave}
            onConfirmPress={() => design && save(design)}
          />
        )}
        {tab === 'sections' && (
          <SectionsManager
            sections={settings.sections}
            onSectionsChange={sections => change(changeSections(sections))}
            onToggleSection={id => {
              // The result tells the manager whether the section could be switched. If there are A
              // and B and only A shows, A gives false and B gives true. `toggleSection` checks
              // again, on the design that the edit receives.
              if (isLastVisible(settings.sections, id)) return false
              change(toggleSection(id))
              return true
            }}
            onSectionPress={id => template.current?.scrollToSection(id)}
          />
        )}
        {tab === 'style' && (
          <StyleManager
            design={settings}
            page={pageProps}
            change={change}
            isClosing={isClosing}
            isFontMode={isFontMode}
            onFontModeChange={isOn => {
              setFontMode(isOn)
              // `isFontMode` still has its old value here, so the snapshot is taken on the way
              // from fonts back to colours, and not on the way to fonts.
              if (isFontMode) setUncolored(design)
            }}
          />
        )}
        {design && (
          <Animated.View {...(tab && outOfReach)} style={[styles.dock, dockMotion]}>
            <EditModeNavBar
              isResting={tab !== null || isResting}
              onTabPress={pressed => {
                // Taken before the tab can change anything: `former` is what discarding the tab
                // returns to. A tab opens with colours and not fonts, hence the fresh `uncolored`
                // as well.
                setFormer(design)
                setFontMode(false)
                setUncolored(design)
                openTab(pressed)
              }}
            />
          </Animated.View>
        )}
      </BlurBackdrop>
      <DiscardChangesModal
        visible={question !== undefined}
        onDiscard={() => {
          setQuestion(undefined)
          // `question` is still the one from this drawing although it has just been cleared, so
          // its action can run after the dialog was told to close.
          question?.discard()
        }}
        onKeepEditing={() => setQuestion(undefined)}
      />
    </View>
  )
}

/** Hides the dock from screen readers and, in a browser, from the Tab key, which would scroll to it. */
const outOfReach = { 'aria-hidden': true, inert: true }

/** These only make sense together. */
const styleFields = [
  'template_id',
  'color_scheme_id',
  'custom_colors',
  'font_pairing_id',
  'wallpaper_config',
] as const

/**
 * Saves what she changed of her design, so that a change made in another window stays. After a failure she can try again,
 * and `saved` is only there once it is stored.
 */
function useSave(userId: string, avatarUrl: string | null, stored: Design | null | undefined) {
  const [isSaving, setSaving] = useState(false)
  const [saved, setSaved] = useState<{ design: TemplateSettings }>()
  /** A save that failed may have been stored all the same, so the next one stores everything. */
  const [isUnclear, setUnclear] = useState(false)
  return {
    isSaving,
    saved,
    async save(design: TemplateSettings) {
      setSaving(true)
      try {
        const fields = toDesign(design, avatarUrl)
        // Both sides go through `toDesign`, so they are compared in the same form. Without a
        // stored design, or after a failed save, the comparison is with an empty object and every
        // field counts as changed. `stored` hasn't been through `withFittingFonts`, so a font
        // replaced at the start is part of the difference too.
        const before = stored && !isUnclear ? toDesign(toTemplateSettings(stored), avatarUrl) : {}
        await changeDesign(userId, changedFields(fields, before, [styleFields]))
        setSaved({ design })
        // Not awaited, because `setSaved` above and `setSaving(false)` below have to follow each
        // other without a pause. React then draws both at once, and when the effect on `saved`
        // leaves the screen, `isSaving` no longer holds her back.
        void logAppEvent('website_builder_edit', {
          template_id: design.templateId,
          wallpaper_type: design.wallpaperType,
        })
      } catch (error) {
        setUnclear(true)
        showAlert('Save failed', whyNot(error, 'Something went wrong while saving. Please try again.'))
      }
      setSaving(false)
    },
  }
}

/** What the white words of the style tab stand on if she has no photo. */
const darkGround = '#2A2A2A'

/** Before that, an iPhone would show it beneath the editor. */
const untilClosedMs = 600

const profileTab = '/main/(tabs)/profile'

/**
 * The dock and the notice lie at 120, above the page at 80. `box-none` lets touches beside the
 * dock through to what is behind, while the dock itself still takes them.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  // Otherwise the preview, which is wider than the window, can be dragged aside in a phone's browser.
  editor: { overflow: 'hidden' },
  centred: { flex: 1, justifyContent: 'center' },
  notice: { position: 'absolute', zIndex: 120, left: 0, right: 0, bottom: 40 },
  page: { ...StyleSheet.absoluteFill, zIndex: 80 },
  smallPage: { borderRadius: 24, overflow: 'hidden' },
  dock: { position: 'absolute', zIndex: 120, left: 0, right: 0, bottom: 0, pointerEvents: 'box-none' },
  resting: { pointerEvents: 'none' },
})
