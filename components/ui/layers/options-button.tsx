import Feather from '@expo/vector-icons/Feather'
import { useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import type { FeatherName } from '../buttons/button'
import { Pressable } from '../buttons/pressable'
import { PopupMenu, type PopupMenuItem } from './popup-menu'

type Props = {
  label: string
  icon: FeatherName
  items: PopupMenuItem[]
  /** How far to the left of the button the menu starts. */
  shift: number
  color?: string
  /** The ground of the icon, for a button that lies on a picture. */
  groundStyle?: StyleProp<ViewStyle>
  /** The handler from the card around the button, so that letting go of a dragged card doesn't count as a press. */
  onLongPressDrag?(): void
}

/** Opens the menu of what she can do with an entry of a list. */
export function OptionsButton({
  label,
  icon,
  items,
  shift,
  color = Colors.icon,
  groundStyle,
  onLongPressDrag = () => {},
}: Props) {
  const button = useRef<View>(null)
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Pressable
        ref={button}
        label={label}
        expanded={isOpen}
        onPress={() => setOpen(true)}
        onLongPress={onLongPressDrag}
        delayLongPress={150}
        style={styles.button}
      >
        <View style={groundStyle}>
          <Feather name={icon} size={18} color={color} />
        </View>
      </Pressable>
      {isOpen && (
        <PopupMenu
          visible
          triggerRef={button}
          items={items}
          onClose={() => setOpen(false)}
          width={150}
          customX={-shift}
          customY={0}
        />
      )}
    </>
  )
}

const styles = StyleSheet.create({
  button: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
})
