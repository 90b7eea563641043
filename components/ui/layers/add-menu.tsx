import { StyleSheet } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { PopupMenu, type PopupMenuItem } from './popup-menu'

type Props = {
  items: Pick<PopupMenuItem, 'label' | 'icon' | 'onPress'>[]
  /** What a screen reader says. */
  label?: string
}

/** The "+" in a header, with a menu of what she can add. */
export function AddMenu({ items, label = 'Add' }: Props) {
  return (
    <PopupMenu
      label={label}
      items={items.map(({ label, icon, onPress }) => ({ label, icon, onPress }))}
      iconName="plus"
      iconSize={24}
      iconColor={Colors.textPrimary}
      triggerStyle={styles.trigger}
      position="bottom"
      alignment="right"
      customY={spacing.xs}
    />
  )
}

const styles = StyleSheet.create({
  trigger: { alignItems: 'center', justifyContent: 'center' },
})
