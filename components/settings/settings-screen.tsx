/*
 * Shows her profile and the rows that lead to account changes, support, legal pages, logging out
 * and deletion. The user query and the signed-in account arrive separately, and placeholders stand
 * in until both are settled. After that, the query's data picks the content: a user, a failed
 * load, or null for data that is already deleted. One state value says which sheet or dialog is
 * open, and two mutations run logging out and deletion. When a deletion fails, deleteAccount
 * invalidates the same user query, so this screen can move to the null case and offer deletion
 * again.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { useMutation, useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { Children, type ComponentProps, type PropsWithChildren, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { logOut } from '@/actions/log-out'
import { openLegalPage } from '@/actions/open-legal-page'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { userQuery, useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { useSignedInUser } from '@/platform/sign-in'
import { FadingOut } from '../ui/layers/fading-out'
import { ListRow } from '../ui/lists/list-row'
import { LoadFailed } from '../ui/states/load-failed'
import { LoadingRows } from '../ui/states/loading-rows'
import { IconTile } from '../ui/surfaces/icon-tile'
import { ThemedText } from '../ui/text/themed-text'
import { ChangePasswordModal } from './change-password-modal'
import { ChangePhoneNumberModal } from './change-phone-number-modal'
import { deleteAccount } from './delete-account'
import { DeleteAccountDialog } from './delete-account-dialog'
import { ProfileHeaderSettings } from './profile-header-settings'

/** Her account: her profile, how she signs in, and logging out. */
export function SettingsScreen() {
  const userId = useUserId()
  // Comes from the sign-in, not from the user query, so it can still exist when the query's data
  // is null. That is what lets her finish a deletion that stopped halfway.
  const account = useSignedInUser()
  // Undefined after loading means that nothing could be loaded, while null means that her data is
  // gone. A later refetch that fails keeps the earlier data, so the profile stays visible then.
  // The checks below compare with undefined and null separately for this reason.
  const { data: user, isPending, error, refetch } = useQuery(userQuery(userId))
  // A single value rather than a flag for each sheet, so two can never be open together. Undefined
  // means that none is.
  const [open, setOpen] = useState<'password' | 'phone' | 'deletion'>()
  /** A sheet may finish its work after another one has opened, which then has to stay open. */
  const close = (sheet: typeof open) => () => setOpen(now => (now === sheet ? undefined : now))

  // Wrapped in a mutation for its isPending, which brings back the placeholders below while she is
  // being logged out.
  const leaving = useMutation({ mutationFn: () => logOut(userId) })
  // deleteAccount catches its own failures and shows the alert itself, so no error handler is
  // needed here.
  const deletion = useMutation({ mutationFn: deleteAccount })

  // Only the destructive button starts the mutation; cancelling changes nothing.
  const askToLeave = () =>
    showAlert('Log Out', 'Are you sure you want to log out?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Log Out', style: 'destructive', onPress: () => leaving.mutate() },
    ])

  const top = useHeaderHeight()
  const { bottom } = useSafeAreaInsets()
  // Both branches below use this padding, so the content keeps its place when the placeholders
  // give way to it. It adds the header's height at the top and the safe area at the bottom to the
  // normal spacing.
  const room = { paddingTop: top + spacing.l, paddingBottom: bottom + spacing.xl }
  // All hooks have to stay above this return, as React needs them in the same order on each
  // render. The check on account also narrows its type for the sheets and the deletion below. The
  // after values match the number of placeholder rows above each section: 1 for the profile, then
  // 1 + 3 = 4, then 4 + 1 = 5.
  if (isPending || !account || leaving.isPending) {
    return (
      <View style={[styles.content, room]}>
        <View style={styles.card}>
          <LoadingRows count={1} bars={3} hasPicture />
        </View>
        <Section title="Account & Security">
          <LoadingRows count={3} bars={1} hasPicture after={1} />
        </Section>
        <Section title="Support">
          <LoadingRows count={1} bars={1} hasPicture after={4} />
        </Section>
        <Section title="Legal">
          <LoadingRows count={2} bars={1} hasPicture after={5} />
        </Section>
      </View>
    )
  }

  // Without a primary address this is an empty string, which both the profile and the deletion
  // dialog receive.
  const email = account.primaryEmailAddress?.emailAddress ?? ''
  return (
    <>
      <ScrollView contentContainerStyle={[styles.content, room]}>
        <View style={styles.card}>
          {user && (
            <ProfileHeaderSettings
              fullName={user.full_name ?? ''}
              username={user.username ?? ''}
              email={email}
            />
          )}
          {user === undefined && (
            <LoadFailed title="Your profile could not be loaded" error={error} onRetry={refetch} />
          )}
          {user === null && (
            <ThemedText type="hint" style={styles.notice}>
              Your data is deleted, but your sign-in still exists. Please delete the account once more.
            </ThemedText>
          )}
        </View>

        {user !== null && (
          <Section title="Account & Security">
            <Row
              icon="at"
              title="Change Username"
              onPress={() => router.push('/main/dashboard/customize-profile/username')}
            />
            <Row icon="key-outline" title="Change Password" onPress={() => setOpen('password')} />
            {user && <Row icon="call-outline" title="Phone Number" onPress={() => setOpen('phone')} />}
          </Section>
        )}
        <Section title="Support">
          <Row
            icon="help-circle-outline"
            title="Help Center"
            onPress={() => router.push('/main/dashboard/news?tab=help')}
          />
        </Section>
        <Section title="Legal">
          <Row
            icon="document-text-outline"
            title="Privacy Policy"
            onPress={() => openLegalPage('privacy-policy')}
          />
          <Row icon="document-outline" title="Terms of Use" onPress={() => openLegalPage('terms')} />
        </Section>
        <Section>
          <Row icon="log-out-outline" title="Log Out" onPress={askToLeave} />
          <Row icon="trash-outline" title="Delete Account" destructive onPress={() => setOpen('deletion')} />
        </Section>
      </ScrollView>

      <ChangePasswordModal account={account} visible={open === 'password'} onClose={close('password')} />
      <ChangePhoneNumberModal
        account={account}
        currentPhoneNumber={user?.phone_number ?? ''}
        visible={open === 'phone'}
        onClose={close('phone')}
      />
      <FadingOut>
        {open === 'deletion' && (
          <DeleteAccountDialog
            email={email}
            busy={deletion.isPending}
            onClose={close('deletion')}
            onDelete={() => {
              // The dialog closes before the work starts, so a request to confirm her sign-in or
              // an error alert doesn't compete with it. If she opens it again meanwhile, busy is
              // true.
              setOpen(undefined)
              deletion.mutate(account)
            }}
          />
        )}
      </FadingOut>
    </>
  )
}

/**
 * A titled card that puts a line between its rows. Children.toArray drops false, null and
 * undefined, so a row left out by a condition gets neither a wrapper nor a line. Without a loaded
 * user, for example, the phone row is missing and the two others share one line. Only rows after
 * the first get the line on top.
 */
function Section({ title, children }: PropsWithChildren<{ title?: string }>) {
  return (
    <View style={styles.section}>
      {title && (
        <ThemedText role="heading" type="small" color="textTertiary" weight="600" style={styles.sectionTitle}>
          {title}
        </ThemedText>
      )}
      <View style={styles.card}>
        {Children.toArray(children).map((row, index) => (
          <View key={index} style={index > 0 && styles.divided}>
            {row}
          </View>
        ))}
      </View>
    </View>
  )
}

/**
 * Takes the row's props from ListRow itself, so their types can't drift apart, and limits icons to
 * names that Ionicons has.
 */
type RowProps = { icon: ComponentProps<typeof Ionicons>['name'] } & Pick<
  ComponentProps<typeof ListRow>,
  'title' | 'destructive' | 'onPress'
>

/**
 * Destructive is used twice: here for the colours of the icon and its tile, and again by ListRow,
 * which is why it is passed on explicitly after being taken out of the rest.
 */
const Row = ({ icon, destructive, ...row }: RowProps) => (
  <ListRow
    left={
      <IconTile style={destructive ? styles.destructiveTile : styles.tile}>
        <Ionicons name={icon} size={20} color={destructive ? Colors.destructive : Colors.textPrimary} />
      </IconTile>
    }
    destructive={destructive}
    {...row}
  />
)

/**
 * The 15 after the destructive colour is a hexadecimal alpha, 21 of 255 or about 8%. It only works
 * while that colour is written as a hash and six digits.
 */
const styles = StyleSheet.create({
  content: { gap: spacing.xl, paddingHorizontal: spacing.l },
  card: { paddingHorizontal: spacing.m, borderRadius: radius.l, backgroundColor: Colors.cardHighlight },
  notice: { paddingVertical: spacing.l },
  section: { gap: spacing.s },
  sectionTitle: { paddingHorizontal: spacing.xs, textTransform: 'uppercase' },
  divided: { borderTopWidth: 1, borderColor: Colors.borderLight },
  tile: { backgroundColor: Colors.background },
  destructiveTile: { backgroundColor: `${Colors.destructive}15` },
})
