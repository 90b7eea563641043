/*
 * Lists the links of her page in two groups, socials and products, and lets her edit or delete
 * each. One hook supplies the whole list, which the screen splits by section before handing the
 * parts to the groups. Each row opens the edit sheet by route, passing only the link's id, and
 * deletes through a removal hook after a confirmation. The screen keeps no state of its own, so
 * what it shows follows the hook's data.
 */
import Feather from '@expo/vector-icons/Feather'
import { router } from 'expo-router'
import { useHeaderHeight } from 'expo-router/react-navigation'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { useLinkRemoval, useLinks } from '@/hooks/data/links'
import { showAlert } from '@/platform/alert'
import type { ProfileLink } from '@/services/page/links'
import { SocialIcon } from '../../page/social-icon'
import { Pressable } from '../../ui/buttons/pressable'
import { OptionsButton } from '../../ui/layers/options-button'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { IconTile } from '../../ui/surfaces/icon-tile'
import { ThemedText } from '../../ui/text/themed-text'

/** What her page links to: her profiles elsewhere and her products. */
export function LinksScreen() {
  // Links are checked before the error, so a failure is shown only when there is no list to
  // display. With neither links nor error, the placeholder rows stand in.
  const { links, error, refetch } = useLinks()
  const { bottom } = useSafeAreaInsets()
  // The header's height is added as padding inside the scrolled content, so the first group starts
  // below the header while rows can still pass under it.
  const paddingTop = useHeaderHeight() + spacing.l
  return (
    <ScrollView contentContainerStyle={[styles.content, { paddingTop, paddingBottom: bottom + spacing.xl }]}>
      {links ? (
        <>
          <Group title="My Socials" links={links.filter(({ section }) => section === 'social')} />
          <Group title="My Links" links={links.filter(({ section }) => section === 'product')} />
        </>
      ) : error ? (
        <LoadFailed title="Your links could not be loaded" error={error} onRetry={refetch} />
      ) : (
        <LoadingRows bars={1} hasPicture />
      )}
    </ScrollView>
  )
}

/**
 * A group without links keeps its title and shows a hint in a card of the same height, so she can
 * see that both kinds exist.
 */
const Group = ({ title, links }: { title: string; links: ProfileLink[] }) => (
  <View style={styles.group}>
    <ThemedText role="heading" type="label" color="textLabel" weight="600">
      {title}
    </ThemedText>
    {links.length === 0 && (
      <View style={[styles.card, styles.empty]}>
        <ThemedText type="hint">No links available</ThemedText>
      </View>
    )}
    {links.map(link => (
      <LinkRow key={link.id} link={link} />
    ))}
  </View>
)

/**
 * The name serves as the text, the spoken label and, for socials, the key to the icon. Product
 * links share one general icon, as their names are free text.
 */
function LinkRow({ link: { id, name, section } }: { link: ProfileLink }) {
  const remove = useLinkRemoval()
  // Shared by a press on the row and by the menu. The edit screen looks the link up again by this
  // id, so it works with the list's current data and not with a copy from this row.
  const edit = () =>
    router.push({ pathname: '/main/dashboard/customize-profile/links/link-edit', params: { id } })
  // The menu's "Delete" only asks. `remove` runs on "Yes", and "Cancel" has no handler because
  // nothing has happened yet.
  const askToDelete = () =>
    showAlert('Confirm Delete', 'Are you sure you want to delete this link?', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Yes', style: 'destructive', onPress: () => remove(id) },
    ])
  // The menu button sits beside the pressable part and not within it, so opening the menu doesn't
  // also open the edit sheet.
  return (
    <View style={styles.card}>
      <Pressable label={`Edit ${name}`} onPress={edit} style={styles.link}>
        <IconTile style={styles.tile}>
          {section === 'social' ? (
            <SocialIcon name={name} size={20} color={Colors.textSecondary} />
          ) : (
            <Feather name="link" size={20} color={Colors.textSecondary} />
          )}
        </IconTile>
        <ThemedText weight="500" numberOfLines={2} style={styles.name}>
          {name}
        </ThemedText>
      </Pressable>
      <OptionsButton
        label={`Options for ${name}`}
        icon="more-vertical"
        shift={140}
        items={[
          { label: 'Edit', onPress: edit },
          { label: 'Delete', destructive: true, onPress: askToDelete },
        ]}
      />
    </View>
  )
}

/**
 * `card` is used by the rows and by the empty hint. In a row, `link` takes all the width the menu
 * button leaves, and `name` has to flex as well so that long names wrap beside the icon.
 */
const styles = StyleSheet.create({
  content: { ...column, gap: spacing.xl, paddingHorizontal: spacing.l },
  group: { gap: spacing.s },
  card: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  empty: { justifyContent: 'center' },
  link: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.m, padding: spacing.m },
  tile: { backgroundColor: 'transparent' },
  name: { flex: 1 },
})
