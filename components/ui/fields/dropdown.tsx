/*
 * Shows the current choice in a field and, when pressed, opens a list of options in an overlay.
 * `useAnchor` holds the open state and the frame of the trigger, from which `placeOptions` works
 * out where the list goes and how high it may be. The chosen value itself belongs to the owner: a
 * tap on a row reports it through `onChange` and closes the list, and the field changes once the
 * new `value` comes back.
 */
import Feather from '@expo/vector-icons/Feather'
import { type ReactElement, useRef } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { placeOptions } from '@/utils/placement'
import type { FeatherName } from '../buttons/button'
import { Pressable, type PressableProps } from '../buttons/pressable'
import { useAnchor } from '../layers/anchor'
import { Backdrop } from '../layers/backdrop'
import { useLayerSize } from '../layers/layer'
import { Overlay } from '../layers/overlay'
import { ThemedText } from '../text/themed-text'

export type DropdownOption<Value> = {
  /**
   * Also serves as the React key of the row, so no two options of a list may share a value.
   */
  value: Value
  label: string
  description?: string
  icon?: FeatherName
}

type Props<Value> = {
  /** What a screen reader says before the choice. */
  label: string
  options: DropdownOption<Value>[]
  value: Value
  /**
   * Called on each tap on a row, even if that option is already chosen.
   */
  onChange(value: Value): void
  /** The label of a value that isn't among the options. */
  otherLabel?: string
  /** Draws something else than the usual field with the choice in it. */
  renderTrigger?(choice: string, isOpen: boolean): ReactElement
  /**
   * An upper limit that is handed to `placeOptions`; the height in use is the `maxHeight` which
   * that returns.
   */
  maxDropdownHeight?: number
  /** Without it, the list is as wide as the field. */
  maxDropdownWidth?: number
}

/** A choice of one option, from a list that opens beside the field. */
export function Dropdown<Value extends string | number>({
  label,
  options,
  value,
  onChange,
  otherLabel = '',
  renderTrigger,
  maxDropdownHeight = 260,
  maxDropdownWidth,
}: Props<Value>) {
  const { ref, frame, isOpen, open, close } = useAnchor()
  // Worked out on every render, so the list follows changes of the frame, the layer's size or the
  // insets.
  const place = placeOptions(frame, useLayerSize(), useSafeAreaInsets(), maxDropdownHeight)
  const list = useRef<ScrollView>(null)
  // Falls back to `otherLabel` only if no option has this value. An option whose label is an empty
  // string keeps it, because `??` doesn't replace that.
  const choice = options.find(option => option.value === value)?.label ?? otherLabel
  return (
    <>
      <Pressable ref={ref} label={`${label}, ${choice}`} expanded={isOpen} haptic onPress={open}>
        {renderTrigger?.(choice, isOpen) ?? (
          <View style={[styles.field, isOpen && styles.openField]}>
            <ThemedText style={styles.choice}>{choice}</ThemedText>
            <DropdownChevron isOpen={isOpen} />
          </View>
        )}
      </Pressable>
      <Overlay visible={isOpen} onClose={close}>
        <Animated.View style={[styles.list, place, { maxWidth: maxDropdownWidth }, motion.slideIn]}>
          <ScrollView
            ref={list}
            role="radiogroup"
            aria-label={label}
            bounces={false}
            showsVerticalScrollIndicator={false}
            // Before Android 11, the first tap would otherwise only take the cursor out of the field she was in.
            keyboardShouldPersistTaps="handled"
          >
            {options.map(option => (
              <Option
                key={option.value}
                {...option}
                checked={option.value === value}
                // The list opens with the chosen option in sight, and in the middle if possible.
                onLayout={({ nativeEvent: { layout } }) => {
                  // Every row reports its layout, but only the chosen one may scroll the list. Its
                  // position isn't known before this, so the scrolling can't be done when the list
                  // opens.
                  if (option.value !== value) return
                  // The middle of the row minus half the list's height. With a row at 440 that is
                  // 44 high and a `maxHeight` of 260, this is 440 + 22 - 130 = 332, which puts the
                  // row's middle 130 below the list's top edge.
                  const y = layout.y + layout.height / 2 - place.maxHeight / 2
                  list.current?.scrollTo({ y, animated: false })
                }}
                onPress={() => {
                  onChange(option.value)
                  close()
                }}
              />
            ))}
          </ScrollView>
        </Animated.View>
        <Backdrop label="Close options" onPress={close} />
      </Overlay>
    </>
  )
}

/**
 * Exported so that a trigger drawn elsewhere can have the same arrow.
 */
export const DropdownChevron = ({ isOpen }: { isOpen: boolean }) => (
  <Feather name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} color={Colors.icon} />
)

/**
 * `unknown` will do for the value, since a row never reads it: the list compares the values and
 * passes down `checked`.
 */
type OptionProps = Pick<DropdownOption<unknown>, 'description' | 'icon'> & { checked: boolean } & Pick<
    PressableProps,
    'label' | 'onPress' | 'onLayout'
  >

/**
 * `press` is spread first, so that the role, label and style set here win over anything in it. The
 * description is joined to the label, as in "Weekly, Every Monday", so that a screen reader says
 * both.
 */
const Option = ({ label, description, icon, checked, ...press }: OptionProps) => (
  <Pressable
    {...press}
    role="radio"
    label={description ? `${label}, ${description}` : label}
    checked={checked}
    haptic
    style={[styles.option, checked && styles.chosen]}
  >
    {icon && <Feather name={icon} size={18} color={Colors.icon} />}
    <View style={styles.texts}>
      <ThemedText type="body" weight="500" style={checked && styles.checked}>
        {label}
      </ThemedText>
      {description && <ThemedText type="small">{description}</ThemedText>}
    </View>
    {checked && <Feather name="check" size={18} color={Colors.primary} />}
  </Pressable>
)

/**
 * Only the start is given, so the list moves from 6 above to wherever its styles place it.
 */
const motion = css.create({
  slideIn: {
    animationName: { from: { transform: [{ translateY: -6 }] } },
    animationDuration: 250,
    animationTimingFunction: 'ease-out',
  },
})

/**
 * The field and its open state share one border width, transparent at first, so opening colours
 * the border without shifting the content. The list needs its `zIndex` because the backdrop comes
 * after it in the overlay and would otherwise cover it and take its taps.
 */
const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  openField: { borderColor: Colors.primary },
  choice: { flexShrink: 1 },
  list: {
    position: 'absolute',
    zIndex: 1,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.15)',
  },
  option: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
  },
  chosen: { backgroundColor: Colors.highlight },
  texts: { flex: 1 },
  checked: { fontWeight: '600', color: Colors.primaryDark },
})
