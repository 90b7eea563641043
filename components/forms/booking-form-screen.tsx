/*
 * Shows the booking questions as one scrolling page: the general section, then the forms in a list
 * that can be reordered by dragging, then a few tips. Until there is data, the page holds either
 * loading rows or the failure with a way to retry. Once there is data, a failed refresh merely
 * adds a notice on top. Whether the data is current decides if the forms can be dragged, and the
 * sections receive the same flag for their own controls.
 */
import Feather from '@expo/vector-icons/Feather'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import Sortable from 'react-native-sortables'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { formsQuery, useForms } from '@/hooks/data/forms'
import { useUserId } from '@/hooks/data/user'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import { RefreshControl } from '../ui/lists/refresh-control'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { Outdated } from '../ui/states/outdated'
import { ThemedText } from '../ui/text/themed-text'
import { FormSection, GeneralSection } from './form-section'
import { useFormsActions } from './use-forms-actions'

/**
 * Serves both cases: nothing could be loaded, or what is shown could not be refreshed.
 */
const failure = 'Failed to load forms & questions'

/** The questions clients answer when they book: first those for every service, then form by form. */
export function BookingFormScreen() {
  // `all` may be there while `isCurrent` is still false. The page can then be read, but its forms
  // can't be moved.
  const { all, isCurrent, error, refetch } = useForms()
  const { reorderForms } = useFormsActions()
  useRefreshOnReturn(formsQuery(useUserId()).queryKey)
  const pull = usePullToRefresh(refetch)
  // Shared by the scroll view and the grid, which uses it to scroll the page when a form is
  // dragged towards the edge.
  const scroller = useAnimatedRef<Animated.ScrollView>()
  // Goes into the top padding and the offset of the refresh spinner, so that both start below the
  // header and not behind it.
  const top = useHeaderHeight()
  const { bottom } = useSafeAreaInsets()

  // Asks for data first and not for the error: if an earlier load succeeded, a later failure must
  // not take the page away.
  if (!all) {
    return (
      <View style={[styles.screen, styles.waiting, { paddingTop: top + spacing.l }]}>
        {error ? <LoadFailed title={failure} error={error} onRetry={refetch} /> : <LoadingRows count={6} />}
      </View>
    )
  }
  // With `customHandle`, a form can be dragged only by the `Sortable.Handle` in its section, which
  // leaves the question cards free for gestures of their own. The activation delay of 150 ms lets
  // a quick swipe across a title scroll the page instead of picking up the form.
  return (
    <Animated.ScrollView
      ref={scroller}
      refreshControl={<RefreshControl {...pull} progressViewOffset={top} />}
      style={styles.screen}
      contentContainerStyle={{ paddingTop: top + spacing.s, paddingBottom: bottom + spacing.xxl }}
    >
      {error && <Outdated text={failure} onRetry={refetch} />}
      <GeneralSection all={all} canChange={isCurrent} />
      <Sortable.Grid
        columns={1}
        customHandle
        data={all.forms}
        keyExtractor={({ form_id }) => form_id}
        renderItem={({ item }) => <FormSection form={item} all={all} canChange={isCurrent} />}
        scrollableRef={scroller}
        sortEnabled={isCurrent}
        dragActivationDelay={150}
        enableActiveItemSnap={false}
        overDrag="vertical"
        activeItemScale={1.02}
        activeItemOpacity={0.95}
        inactiveItemOpacity={1}
        itemEntering={null}
        itemsLayoutTransitionMode="reorder"
        stackingOrder="desc"
        onDragEnd={({ data }) => void reorderForms(data)}
      />
      <Tips />
    </Animated.ScrollView>
  )
}

/**
 * Each text also serves as its React key, so no two may be the same.
 */
const tips = [
  'To reorder, long-press on the name or number, then drag.',
  'Keep a mix of yes/no, text, and multiple choice questions.',
  'Assigning a form to a service means the client will only be asked those questions for that service.',
]

const Tips = () => (
  <View style={styles.tips}>
    <View style={styles.tipsHead}>
      <Feather name="info" size={16} color={Colors.textSecondary} />
      <ThemedText role="heading" type="body" weight="600">
        Tips
      </ThemedText>
    </View>
    {tips.map(tip => (
      <ThemedText key={tip} type="small">
        • {tip}
      </ThemedText>
    ))}
  </View>
)

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  waiting: { paddingHorizontal: spacing.l },
  tips: {
    gap: spacing.s,
    marginHorizontal: spacing.l,
    padding: spacing.l,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  tipsHead: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
})
