/*
 * Shows how many texts the balance still buys, how many were sent, the state of auto-reload and
 * the recent transactions. Three queries feed the page separately: balance, activity and settings,
 * so one that is slow or fails doesn't hold back the others. The screen picks what to show for
 * each and passes plain data down to `Balance` and `RecentActivity`. Topping up and changing
 * auto-reload happen in sheets opened from here, and the balance and settings are read again when
 * she comes back. Pulling down reads all three.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing, touchSize } from '@/constants/layout'
import {
  filledTextBalanceQuery,
  textActivityQuery,
  textBalanceQuery,
  textSettingsQuery,
} from '@/hooks/data/texts'
import { useUserId } from '@/hooks/data/user'
import { usePullToRefresh } from '@/hooks/use-pull-to-refresh'
import { useRefreshOnReturn } from '@/hooks/use-refresh-on-return'
import type { BalanceTransaction, TextBalance } from '@/services/messages/texts'
import { cents, formatMoney } from '@/utils/money'
import { textsLeft } from '@/utils/texts'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { ListRow } from '../ui/lists/list-row'
import { RefreshControl } from '../ui/lists/refresh-control'
import { Stack } from '../ui/screens/stack'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { ThemedText } from '../ui/text/themed-text'

/**
 * The sheets are pushed as paths below this one, so it has to match the route this screen is
 * mounted at.
 */
const here = '/main/dashboard/customize-profile/text-balance'
/**
 * Shared by the gear in the header and the button in the warning.
 */
const openSettings = () => router.push('/main/dashboard/customize-profile/text-settings')

/** How many texts her balance still pays for, and what has changed it. */
export function TextBalanceScreen() {
  // Both heights go into the scroll view's padding, so content can pass under the header and the
  // bottom edge and still start and end clear of them. The refresh spinner is moved down by the
  // same `top`.
  const { bottom } = useSafeAreaInsets()
  const top = useHeaderHeight()
  const userId = useUserId()
  const balance = useQuery(filledTextBalanceQuery(userId))
  const activity = useQuery(textActivityQuery(userId))
  // With a `staleTime` of 0 a cached answer counts as old at once and is read again on opening, so
  // the warning about disabled texts doesn't linger on an outdated setting.
  const settings = useQuery({ ...textSettingsQuery(userId), staleTime: 0 })
  // The key comes from `textBalanceQuery` while the page reads `filledTextBalanceQuery`, so the
  // two have to keep matching keys for a return to refresh the number shown.
  useRefreshOnReturn(textBalanceQuery(userId).queryKey)
  useRefreshOnReturn(textSettingsQuery(userId).queryKey)
  const pull = usePullToRefresh(balance.refetch, activity.refetch, settings.refetch)

  // Data is tested before errors, so a failed refresh leaves the last known balance in sight. The
  // warning waits for a definite `false` and doesn't flash while settings load. A failed activity
  // read is reported only once there is a balance, so that two failures at once show one message
  // and not two.
  return (
    <>
      <Stack.Screen
        options={buildStackHeaderOptions({
          title: 'Text Balance',
          headerRight: () => (
            <Pressable label="Text Settings" haptic onPress={openSettings} style={styles.gear}>
              <Feather name="settings" size={20} color={Colors.textPrimary} />
            </Pressable>
          ),
        })}
      />
      <ScrollView
        contentContainerStyle={[
          styles.content,
          { paddingTop: top + spacing.l, paddingBottom: bottom + spacing.xl },
        ]}
        refreshControl={<RefreshControl {...pull} progressViewOffset={top} />}
      >
        {settings.data?.enabled === false && <TextsOff />}
        {balance.data ? (
          <Balance balance={balance.data} sent={activity.data?.sent} />
        ) : balance.error ? (
          <LoadFailed
            title="Failed to load balance information"
            error={balance.error}
            onRetry={balance.refetch}
          />
        ) : (
          <LoadingRows />
        )}
        <Button label="Add to Balance" haptic onPress={() => router.push(`${here}/reload-modal`)} />
        {activity.data ? (
          <RecentActivity transactions={activity.data.transactions} />
        ) : (
          activity.error &&
          balance.data && (
            <LoadFailed
              title="Your recent activity could not be loaded"
              error={activity.error}
              onRetry={activity.refetch}
            />
          )
        )}
      </ScrollView>
    </>
  )
}

/**
 * The button opens the settings page and doesn't switch anything on itself, since that page also
 * checks the balance first.
 */
const TextsOff = () => (
  <View style={styles.warning}>
    <ThemedText type="body" weight="600">
      Text Notifications Disabled
    </ThemedText>
    <ThemedText type="hint">
      Your text notifications are turned off. Enable them to start sending texts to clients.
    </ThemedText>
    <Button kind="dark" label="Enable SMS" haptic onPress={openSettings} style={styles.enable} />
  </View>
)

/**
 * `sent` comes from the activity query and may arrive after the balance. Until then a dash stands
 * in for it, while a real 0 is shown as 0.
 */
function Balance({ balance, sent }: { balance: TextBalance; sent?: number }) {
  const { auto_reload_enabled: isAutomatic, auto_reload_amount: dollars } = balance
  // Auto-reload that is on without an amount, null or 0, gets no subtitle. With an amount of 25 it
  // reads "Automatically reload $25 when balance is low", so the amount is in dollars, unlike the
  // balance, which goes through `cents`.
  const reload = isAutomatic && dollars ? `Automatically reload $${dollars} when balance is low` : undefined
  return (
    <>
      <View style={styles.card}>
        <ThemedText role="heading" type="paragraph" weight="600">
          Current Balance
        </ThemedText>
        <ThemedText style={styles.texts}>{textsLeft(cents(balance.balance))}</ThemedText>
        <ThemedText type="hint">texts remaining</ThemedText>
        <View style={styles.sent}>
          <ThemedText type="subtitle" weight="600">
            {sent ?? '—'}
          </ThemedText>
          <ThemedText type="hint">texts Sent</ThemedText>
        </View>
      </View>
      <View style={styles.row}>
        <ListRow
          left="repeat"
          title="Auto-Reload"
          subtitle={reload}
          value={isAutomatic ? 'Enabled' : 'Disabled'}
          valueColor={isAutomatic ? Colors.success : undefined}
          onPress={() => router.push(`${here}/auto-reload-modal`)}
        />
      </View>
    </>
  )
}

/**
 * 1 gives "1 text"; 0 and 2 give "0 texts" and "2 texts".
 */
const countTexts = (count: number) => `${count} text${count === 1 ? '' : 's'}`

/**
 * Rows keep the order in which they come. Each one after the first has a line above it, so lines
 * appear between rows and not at the edges.
 */
function RecentActivity({ transactions }: { transactions: BalanceTransaction[] }) {
  // An empty list hides the heading as well, which would otherwise stand over an empty box.
  if (transactions.length === 0) return null
  return (
    <View style={styles.activity}>
      <ThemedText role="heading" weight="700">
        Recent Activity
      </ThemedText>
      <View style={styles.row}>
        {transactions.map(({ id, transaction_type: type, amount, created_at }, place) => {
          // The unit of `amount` depends on the type. For a deduction it is a number of texts, so
          // 3 becomes "-3 texts". For the other types it is money in cents, and `Math.abs` keeps a
          // second sign from following the plus. A type without a title of its own shows its raw
          // name.
          const isText = type === 'deduction'
          return (
            <View key={id} style={place > 0 && styles.line}>
              <ListRow
                title={isText ? 'Text Sent' : type === 'reload' ? 'Balance Reload' : type}
                subtitle={new Date(created_at).toLocaleDateString()}
                right={
                  <ThemedText type="body" color={isText ? 'error' : 'success'} weight="600">
                    {isText ? `-${countTexts(amount)}` : `+${formatMoney(cents(Math.abs(amount)))}`}
                  </ThemedText>
                }
              />
            </View>
          )
        })}
      </View>
    </View>
  )
}

/**
 * `column` is spread first in `content`, so the padding and gap after it win over what it may set.
 */
const styles = StyleSheet.create({
  gear: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  content: {
    ...column,
    paddingHorizontal: spacing.l,
    gap: spacing.l,
  },
  warning: {
    gap: spacing.xs,
    padding: spacing.l,
    borderRadius: radius.l,
    backgroundColor: Colors.warningLight,
  },
  enable: { marginTop: spacing.s },
  card: {
    alignItems: 'center',
    padding: spacing.xl,
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  texts: { fontSize: 56, lineHeight: 68, fontWeight: '700' },
  sent: {
    alignSelf: 'stretch',
    alignItems: 'center',
    marginTop: spacing.l,
    paddingTop: spacing.l,
    borderTopWidth: 1,
    borderColor: Colors.border,
  },
  row: { paddingHorizontal: spacing.l, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  activity: { gap: spacing.m },
  line: { borderTopWidth: 1, borderColor: Colors.separatorLight },
})
