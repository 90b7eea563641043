/*
 * Draws a panel over the schedule with one item for each entry of scheduleViews and one for the
 * colour settings. Schedule owns the state: it says whether the menu is visible and which view is
 * current, and the menu only reports choices. Choosing a view also closes the menu, whereas
 * opening the colour settings leaves that to Schedule.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons'
import type { ComponentProps } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { Backdrop } from '../ui/layers/backdrop'
import { Layer } from '../ui/layers/layer'
import { ThemedText } from '../ui/text/themed-text'
import type { ScheduleViewName } from './schedule-view'
import { scheduleViews } from './views'

type Props = {
  visible: boolean
  onClose(): void
  currentView: ScheduleViewName
  onViewChange(view: ScheduleViewName): void
  /**
   * Called without onClose. Schedule holds the open layer in a single value, so setting it to the
   * colours already hides the menu, and a close after that would clear the colours too.
   */
  onOpenColorSettings(): void
}

/** The menu of views, which slides in from the left. */
export function ViewMenu({ visible, onClose, currentView, onViewChange, onOpenColorSettings }: Props) {
  const { top, bottom } = useSafeAreaInsets()
  // Three quarters of the window, worked out again when its size changes: 400 wide gives a panel
  // of 300 and leaves 100 of the backdrop to press.
  const width = useWindowDimensions().width * 0.75
  const choose = (view: ScheduleViewName) => {
    onViewChange(view)
    onClose()
  }
  // The backdrop comes before the panel so that the panel lies on top of it and receives its own
  // presses.
  return (
    <Layer visible={visible} onRequestClose={onClose}>
      <Backdrop label="Close menu" onPress={onClose} style={styles.dim} />
      <Animated.View
        role="menu"
        style={[styles.panel, { width, paddingTop: top + spacing.l, paddingBottom: bottom }, motion.slideIn]}
      >
        <ThemedText type="small" color="textTertiary" weight="600" style={styles.section}>
          Views
        </ThemedText>
        {scheduleViews.map(({ name, title, icon }) => (
          <Item
            key={name}
            label={title}
            icon={icon}
            isSelected={name === currentView}
            onPress={() => choose(name)}
          />
        ))}
        <View style={styles.divider} />
        <ThemedText type="small" color="textTertiary" weight="600" style={styles.section}>
          Settings
        </ThemedText>
        <Item label="Appointment Colors" icon="palette" onPress={onOpenColorSettings} />
      </Animated.View>
    </Layer>
  )
}

type ItemProps = {
  label: string
  icon: ComponentProps<typeof MaterialIcons>['name']
  /**
   * Left out for the settings item, which opens something rather than being a current choice; it
   * then gets the plain colours.
   */
  isSelected?: boolean
  onPress(): void
}

const Item = ({ label, icon, isSelected, onPress }: ItemProps) => (
  <Pressable
    role="menuitem"
    label={label}
    selected={isSelected}
    onPress={onPress}
    style={[styles.item, isSelected && styles.selected]}
  >
    <MaterialIcons name={icon} size={22} color={isSelected ? Colors.primary : Colors.icon} />
    <ThemedText weight="500">{label}</ThemedText>
  </Pressable>
)

/**
 * Only the start is given, so the panel ends at its normal place. The percentage refers to the
 * panel's own width, so it starts just outside the left edge whatever the window's size.
 */
const motion = css.create({
  slideIn: {
    animationName: { from: { transform: [{ translateX: '-100%' }] } },
    animationDuration: 200,
    animationTimingFunction: 'ease-out',
  },
})

const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    gap: spacing.xs,
    paddingHorizontal: spacing.m,
    backgroundColor: Colors.background,
  },
  section: { paddingHorizontal: spacing.m, paddingVertical: spacing.s },
  item: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.m,
    borderRadius: radius.m,
  },
  selected: { backgroundColor: Colors.highlight },
  divider: { height: 1, marginVertical: spacing.m, backgroundColor: Colors.borderLight },
})
