/*
 * Lists the membership plans from the user's menu and opens the subscribers of the one pressed.
 * The menu query feeds the list, and the same result decides what stands in its place when there
 * are no rows: a failure, an empty state or a loading text. Each card turns its plan into a price
 * line and a status, and passes on only the membership's id when it navigates.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { menuQuery } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import type { MembershipRecord } from '@/services/menu/menu'
import { formatMoney, fromDollars } from '@/utils/money'
import { Pressable } from '../ui/buttons/pressable'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { Loading } from '../ui/states/loading'
import { IconTile } from '../ui/surfaces/icon-tile'
import { StatusPill } from '../ui/text/status-pill'
import { ThemedText } from '../ui/text/themed-text'
import { HeadCard } from './head-card'

/** Her membership plans. Pressing one shows who subscribes to it. */
export function MembershipsScreen() {
  const { bottom } = useSafeAreaInsets()
  // With `staleTime: 0` a cached menu is shown at once but fetched again whenever the screen
  // mounts, so a plan that was just edited doesn't stay outdated. The spread must come first, or
  // the query's own setting could win.
  const { data: menu, error, refetch } = useQuery({ ...menuQuery(useUserId()), staleTime: 0 })
  // Plans without a name are left out. The result stays undefined until the menu has arrived, and
  // that is how the empty list below tells "still loading" from "no memberships".
  const plans = menu?.memberships.filter(({ name }) => name)
  // The empty component appears only without rows, so plans that are already loaded stay visible
  // when a later fetch fails. In it, the error is tested first: after a failed first load `plans`
  // is undefined too, and the loading text would never go away.
  return (
    <FlatList
      data={plans}
      keyExtractor={({ membership_id }) => membership_id}
      renderItem={({ item }) => <PlanCard plan={item} />}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 20 }]}
      ListHeaderComponent={
        <HeadCard
          kicker="Membership Library"
          icon="headphones"
          badge="Subscribers"
          title="Membership Subscribers"
          text="Browse active plans, then tap into each membership to review subscribers and redemptions."
        />
      }
      ListEmptyComponent={
        error ? (
          <LoadFailed title="Your memberships could not be loaded" error={error} onRetry={refetch} />
        ) : plans ? (
          <EmptyState
            icon="users"
            title="No memberships yet"
            text="Create and manage memberships from the Services page, then return here to review subscribers."
          />
        ) : (
          <Loading text="Loading memberships…" />
        )
      }
    />
  )
}

/**
 * Months need no entry, because 'mo' is what `formatBilling` falls back to.
 */
const units: Record<string, string> = { week: 'wk', year: 'yr' }

/** "$40.00 / 2 wk" */
function formatBilling({ price, interval, interval_count }: MembershipRecord): string {
  // A count of 1 is left out: a yearly plan reads "/ yr", one billed every three months "/ 3 mo".
  const count = interval_count > 1 ? `${interval_count} ` : ''
  return `${formatMoney(fromDollars(price))} / ${count}${units[interval] ?? 'mo'}`
}

function PlanCard({ plan }: { plan: MembershipRecord }) {
  const { membership_id, name, active } = plan
  const billing = formatBilling(plan)
  // Shared by the pill and the spoken label, so that both name the same status. A falsy `active`
  // counts as paused.
  const status = active
    ? { label: 'Active', color: Colors.success, fill: Colors.successLight }
    : { label: 'Paused', color: Colors.warningDark, fill: Colors.warningLight }
  // The whole card is one button, and its label gathers the name, status and price for screen
  // readers.
  return (
    <Pressable
      label={`${name}, ${status.label}, ${billing}`}
      haptic
      style={styles.card}
      onPress={() =>
        router.navigate({
          pathname: '/main/dashboard/customize-profile/membership-subscribers',
          params: { membershipId: membership_id },
        })
      }
    >
      <View style={styles.line}>
        <IconTile>
          <Feather name="users" size={20} color={Colors.primary} />
        </IconTile>
        <View style={styles.texts}>
          <View style={styles.line}>
            <ThemedText numberOfLines={2} type="defaultSemiBold" style={styles.name}>
              {name}
            </ThemedText>
            <StatusPill {...status} />
          </View>
          <ThemedText type="hint">{billing}</ThemedText>
        </View>
        <Feather name="chevron-right" size={20} color={Colors.iconLight} />
      </View>
      <ThemedText type="caption">Tap to open subscribers, credit balance, and redemption history.</ThemedText>
    </Pressable>
  )
}

/**
 * `texts` takes the width between the icon and the chevron. In it, `name` may shrink, so a long
 * name wraps to its two lines instead of pushing the pill out.
 */
const styles = StyleSheet.create({
  content: {
    ...column,
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingTop: spacing.s,
  },
  card: { gap: spacing.s, padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  texts: { flex: 1, gap: 2 },
  name: { flexShrink: 1 },
})
