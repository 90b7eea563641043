/*
 * Shows the services and packages of a menu as one sectioned list in which one entry at a time can
 * be open for editing. The menu passes through `inPlace` and `menuBlocks` into `groups`, which
 * both the list and the scrolling read. The open form is reached through the shared `editor` ref.
 * Opening another entry and pressing "Next" both await `saveEdited` first and go on only if it
 * returns true. New entries are made on routes of their own, to which the buttons above the list
 * lead.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { LinearGradient } from 'expo-linear-gradient'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { SectionList, StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { menuQuery, useMenu } from '@/hooks/data/menu'
import { markTaskAsComplete } from '@/hooks/data/setup'
import { useUserId } from '@/hooks/data/user'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { showAlert } from '@/platform/alert'
import { keyboard } from '@/platform/keyboard'
import { entryId, type Menu } from '@/services/menu/whole-menu'
import { menuBlocks } from '../../menu/list/menu-blocks'
import { Button } from '../../ui/buttons/button'
import { SaveFooter } from '../../ui/forms/save-footer'
import { RefreshControl } from '../../ui/lists/refresh-control'
import { EmptyState } from '../../ui/states/empty-state'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { ThemedText } from '../../ui/text/themed-text'
import { useSetupStepNavigation } from '../use-setup-step'
import { EntryCard } from './entry-card'
import type { EditorHandle } from './entry-editor'
import type { Entry } from './entry-head'

const folder = '/main/dashboard/setup/setup-services'

/** Her first menu: services and packages, edited right in the list. */
export function SetupServices() {
  const { goBack, goNext } = useSetupStepNavigation('services')
  const { menu, error, refetch } = useMenu()
  // The forms that add entries are separate routes, so the menu may have changed by the time this
  // screen is in view again.
  useRefreshOnReturn(menuQuery(useUserId()).queryKey)
  // The header's height goes into both the padding of the content and the offset of the scrolling.
  // Without it, the header would cover the first row or the card that was scrolled to.
  const top = useHeaderHeight()
  // Remembers the entry as it was when she opened it. Just its key and, for a service, its old
  // `menu_id` are read from here. The card gets its data from `menu`.
  const [edited, setEdited] = useState<Entry>()
  const [isGoingOn, setGoingOn] = useState(false)
  const pull = usePullToRefresh(refetch)

  // Blocks of other types and empty ones are dropped, so the cast to `Entry[]` covers just
  // services and packages. Without a menu this is an empty list, and `ListEmptyComponent` decides
  // what to show.
  const groups = (menu ? menuBlocks(inPlace(menu, edited)) : [])
    .filter(({ type, entries }) => ['services', 'packages'].includes(type) && entries.length > 0)
    .map(({ title, type, entries }) => ({ title, type, data: entries as Entry[] }))
  // Compares keys, because `inPlace` makes a new object for the edited service and the same entry
  // needn't be the same object.
  const isEdited = (entry: Entry) => edited !== undefined && keyOf(edited) === keyOf(entry)

  const list = useRef<SectionList<Entry, (typeof groups)[number]>>(null)
  const editor = useRef<EditorHandle>(null)
  // Scrolls to the card of the edited entry. If it is the second entry of the third group,
  // `sectionIndex` is 2, `place` is 1 and the list is asked for item 2. With nothing edited, or an
  // entry that is gone, `sectionIndex` is -1, `place` is undefined and nothing moves.
  const showForm = () => {
    const sectionIndex = groups.findIndex(({ data }) => data.some(isEdited))
    const place = groups[sectionIndex]?.data.findIndex(isEdited)
    if (place === undefined) return
    // The title of a section counts as its first item.
    list.current?.scrollToLocation({ sectionIndex, itemIndex: place + 1, viewOffset: top + spacing.s })
  }
  // Reads the newest `groups` and `top` when it runs, without making them dependencies of the
  // effect. Otherwise each refresh of the menu would scroll the list.
  const showOpened = useEffectEvent(showForm)
  useEffect(() => {
    if (!edited) return
    // The list first has to hear how high its cards are now.
    const timer = setTimeout(() => showOpened(), 100)
    // Opening another entry, closing the form or leaving the screen within the 100 ms cancels the
    // pending scroll.
    return () => clearTimeout(timer)
  }, [edited])

  /** Saves what she typed and hasn't saved yet. If that fails, she sees it again and may not go on. */
  const saveEdited = async () => {
    // Without a form, the entry has been deleted on another phone.
    const outcome = (await editor.current?.save()) ?? 'saved'
    if (outcome !== 'saved') showForm()
    return outcome === 'saved'
  }
  // Saving comes first, because setting `edited` takes `isEdited` away from the old card while its
  // text may still be unsaved.
  const edit = async (entry: Entry) => {
    if (await saveEdited()) setEdited(entry)
  }
  const next = async () => {
    // A student passes with an empty menu. For everyone else only services count, so two packages
    // without a service still bring up the alert.
    if (!menu?.isStudent && !menu?.services.length) {
      showAlert('Error', 'Please add at least one service to continue')
      return
    }
    setGoingOn(true)
    const mayGoOn = await saveEdited()
    setGoingOn(false)
    if (!mayGoOn) return
    // Not awaited, so the next step opens without waiting for the mark.
    void markTaskAsComplete('services')
    goNext()
  }

  // A card gets its service from `menu`, not from `groups`, where `inPlace` has put back the old
  // `menu_id`: it stays in its old place but knows its new section. Packages aren't found among
  // the services and fall back to `item`. An error fills the list only while there is no menu, and
  // an empty menu shows nothing there, as the add buttons already stand above.
  return (
    <View style={styles.screen}>
      <SectionList
        ref={list}
        sections={groups}
        keyExtractor={keyOf}
        renderScrollComponent={props => (
          <KeyboardAwareScrollView bottomOffset={spacing.xl} disableScrollOnKeyboardHide {...props} />
        )}
        refreshControl={<RefreshControl {...pull} />}
        stickySectionHeadersEnabled={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={keyboard.dismissMode}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingTop: top + spacing.l }]}
        ListHeaderComponent={menu?.isStudent ? null : <Additions />}
        ListEmptyComponent={
          menu?.isStudent ? (
            <EmptyState icon="scissors" title="Your school has no services yet" />
          ) : menu ? null : error ? (
            <LoadFailed error={error} onRetry={refetch} />
          ) : (
            <LoadingRows />
          )
        }
        renderSectionHeader={({ section }) => (
          <ThemedText role="heading" type="defaultSemiBold" style={styles.heading}>
            {section.title}
          </ThemedText>
        )}
        renderItem={({ item }) =>
          menu ? (
            <EntryCard
              menu={menu}
              entry={menu.services.find(one => keyOf(one) === keyOf(item)) ?? item}
              isEdited={isEdited(item)}
              editor={editor}
              onEdit={() => edit(item)}
              onClose={() => setEdited(undefined)}
            />
          ) : null
        }
      />
      <SaveFooter saveText="Next" onSave={next} onCancel={goBack} disabled={!menu} loading={isGoingOn} />
    </View>
  )
}

/**
 * The kind is part of the key, so a service and a package that both have the id 7 become "service
 * 7" and "package 7".
 */
const keyOf = (entry: Entry) => `${'service_id' in entry ? 'service' : 'package'} ${entryId(entry)}`

/** Keeps the service she is editing in its old section until she is done. Moving it earlier would restart its form. */
const inPlace = (menu: Menu, edited?: Entry): Menu =>
  edited && 'service_id' in edited
    ? {
        ...menu,
        services: menu.services.map(one =>
          one.service_id === edited.service_id ? { ...one, menu_id: edited.menu_id } : one,
        ),
      }
    : menu

/**
 * These routes are pushed, so the list stays beneath them with its open form.
 */
const Additions = () => (
  <View style={styles.additions}>
    <View style={styles.pair}>
      <Button
        label="Add Service"
        kind="secondary"
        icon="plus"
        onPress={() => router.push(`${folder}/service-create`)}
        style={styles.half}
      />
      <Button
        label="Add Package"
        kind="secondary"
        icon="package"
        onPress={() => router.push(`${folder}/package-create`)}
        style={styles.half}
      />
    </View>
    <LinearGradient
      colors={[Colors.primary, Colors.secondary, Colors.accent1]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.gradient}
    >
      <Button
        label="Scan Menu"
        kind="secondary"
        icon={<Ionicons name="sparkles-outline" size={18} color={Colors.textPrimary} />}
        onPress={() => router.push(`${folder}/service-upload-list`)}
        style={styles.scan}
      />
    </LinearGradient>
    <ThemedText type="small" style={styles.hint}>
      Upload a photo of your menu and let AI help you get started
    </ThemedText>
  </View>
)

/**
 * A `flexBasis` of 0 makes both halves equally wide, whatever their labels. The padding of 2 is
 * what shows of the gradient as a border around the scan button.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  content: {
    ...column,
    paddingHorizontal: spacing.l,
    paddingBottom: spacing.xl,
  },
  additions: { gap: spacing.m },
  pair: { flexDirection: 'row', gap: spacing.m },
  half: { flexGrow: 1, flexBasis: 0, paddingHorizontal: spacing.s },
  gradient: { padding: 2, borderRadius: radius.l + 2 },
  scan: { backgroundColor: Colors.background },
  hint: { textAlign: 'center' },
  heading: { paddingTop: spacing.xl, paddingBottom: spacing.s },
})
