import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { PlusButton } from '../buttons/plus-button'
import { PopupMenu, type PopupMenuItem } from './popup-menu'

type Props = {
  items: Pick<PopupMenuItem, 'label' | 'icon' | 'onPress'>[]
  disabled?: boolean
  /** What a screen reader says. */
  label?: string
}

/** The "+" in a header, with a menu of what she can add. */
export function AddMenu({ items, disabled = false, label = 'Add' }: Props) {
  if (disabled) {
    return (
      <View style={styles.disabled}>
        <PlusButton label={label} radius={24} disabled onPress={() => {}} />
      </View>
    )
  }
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
  disabled: { opacity: 0.5 },
  trigger: { alignItems: 'center', justifyContent: 'center' },
})
