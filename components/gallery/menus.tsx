/*
 * Shows popup menus with different triggers, places and contents. Most rows leave opening to the
 * menu and only choose its label or icon, its side and its entries. The last menu is opened from
 * outside: a button sets the state, the menu finds its place through a ref, and onClose sets the
 * state back. The entries answer with a toast or an alert.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { Button } from '../ui/buttons/button'
import { AddMenu } from '../ui/layers/add-menu'
import { PopupMenu, type PopupMenuItem } from '../ui/layers/popup-menu'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Four of the menus share these entries, so a change here shows in all of them. One entry is
 * disabled and one destructive, to show both beside a normal one.
 */
const cardMenu: PopupMenuItem[] = [
  { label: 'Edit', icon: 'edit-2', onPress: () => showToast('Edited') },
  { label: 'Duplicate', icon: 'copy', disabled: true, onPress: () => showToast('Duplicated') },
  {
    label: 'Delete',
    icon: 'trash-2',
    destructive: true,
    iconColor: Colors.error,
    // Only asks the question. No answer is handled, so nothing is deleted.
    onPress: () => showAlert('Delete service?'),
  },
]

/**
 * Twelve entries, to see a menu with a long list. The index starts at 0 and the labels at 1, so
 * entry 1 is the second one. It gets the long text, while its toast still says 'Entry 2'.
 */
const longMenu: PopupMenuItem[] = Array.from({ length: 12 }, (_, entry) => ({
  label: entry === 1 ? 'An entry with words that need a second line' : `Entry ${entry + 1}`,
  onPress: () => showToast(`Entry ${entry + 1}`),
}))

export function MenuParts() {
  // Points at the view around the button, by which the menu is placed. That view needs
  // collapsable={false}, because Android may otherwise flatten a view that only wraps others, and
  // the ref would have nothing to measure.
  const button = useRef<View>(null)
  // Belongs to the last menu alone. The other menus get neither visible nor onClose from here.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <View style={styles.row}>
        <ThemedText style={styles.name}>Gel manicure</ThemedText>
        <PopupMenu
          iconName="more-vertical"
          iconSize={18}
          width={150}
          customX={-145}
          customY={0}
          items={cardMenu}
        />
      </View>
      <View style={styles.row}>
        <ThemedText style={styles.name}>Many entries, above its button</ThemedText>
        <PopupMenu label="Entries" position="top" alignment="right" items={longMenu} />
      </View>
      <View style={styles.row}>
        <ThemedText style={styles.name}>On a white card</ThemedText>
        <PopupMenu isCard label="Card" alignment="right" items={cardMenu} />
      </View>
      <View style={styles.row}>
        <ThemedText style={styles.name}>Not possible yet</ThemedText>
        <PopupMenu disabled items={cardMenu} />
      </View>
      <View style={styles.row}>
        <ThemedText style={styles.name}>What can be added</ThemedText>
        <AddMenu
          items={[
            { label: 'Add a Client', icon: 'user-plus', onPress: () => showToast('Client') },
            { label: 'Import Contacts', icon: 'download', onPress: () => showToast('Contacts') },
          ]}
        />
      </View>
      <View ref={button} collapsable={false}>
        <Button label="Open a menu of my own" kind="secondary" onPress={() => setOpen(true)} />
      </View>
      <PopupMenu
        visible={isOpen}
        triggerRef={button}
        position="bottom"
        alignment="left"
        items={cardMenu}
        onClose={() => setOpen(false)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  name: { flex: 1 },
})
