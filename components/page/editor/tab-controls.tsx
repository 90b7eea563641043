/*
 * Draws the bar with the close button and the optional steps on the left, a title in the middle
 * and the confirming button on the right. It keeps no state: the parent says what can be undone,
 * whether confirming is possible and when the bar rests. Resting disables every button, but undo
 * and redo only turn faint when there is no step to take. Each press gives its haptic feedback
 * before it calls the parent.
 */
import { StyleSheet, Text, View, type ViewStyle } from 'react-native'
import Animated, { type AnimatedStyle } from 'react-native-reanimated'
import { playLightImpact, playMediumImpact } from '../../ui/motion/haptics'
import { type BackdropVariant, GlassButton, glassColors } from '../glass-button'
import { useEditModeSizes } from './use-edit-mode-sizes'

type Props = {
  onClosePress(): void
  /** Undo and redo show together, or not at all. */
  steps?: { canUndo: boolean; canRedo: boolean; undo(): void; redo(): void }
  title?: string
  confirmLabel?: string
  /**
   * Its result is returned from the press handler, so a promise isn't lost on the way to the
   * button.
   */
  onConfirmPress?(): unknown
  /** Without her design, there is nothing to confirm yet. */
  canConfirm?: boolean
  /** Nothing can be pressed. */
  isResting?: boolean
  /**
   * Colours the title and is handed to each button, so that the whole bar suits what lies behind
   * it.
   */
  variant: BackdropVariant
  /** Fades the bar in and out. */
  fade?: AnimatedStyle<ViewStyle>
}

/** The bar at the top of the editor. */
export function TabControls({
  onClosePress,
  steps,
  title,
  confirmLabel = 'Done',
  onConfirmPress,
  canConfirm = true,
  isResting = false,
  variant,
  fade,
}: Props) {
  const { top, sized } = useEditModeSizes()
  // Neighbouring buttons each extend their touch area by half of this, 1.5 points on a phone, so
  // the areas meet without overlapping. This replaces the 10 points that a GlassButton adds on a
  // side by default. Without `steps`, the close button has no neighbour and keeps all 10.
  const gap = sized(3)
  // `fade` comes last, so its opacity applies to the bar as a whole. The least height of 36 scales
  // just as the buttons do, for instance to 54 at a scale of 1.5.
  return (
    <Animated.View style={[styles.bar, { top, minHeight: sized(36), paddingHorizontal: sized(8) }, fade]}>
      <View style={[styles.cluster, { gap }]}>
        <GlassButton
          label="Close"
          icon="close"
          variant={variant}
          hitSlop={steps && { right: gap / 2 }}
          disabled={isResting}
          onPress={() => {
            playMediumImpact()
            onClosePress()
          }}
        />
        {steps && (
          <>
            <GlassButton
              label="Undo"
              icon="arrow-undo"
              variant={variant}
              hitSlop={{ left: gap / 2, right: gap / 2 }}
              repeats
              disabled={isResting || !steps.canUndo}
              isFaint={!steps.canUndo}
              onPress={() => {
                playLightImpact()
                steps.undo()
              }}
            />
            <GlassButton
              label="Redo"
              icon="arrow-redo"
              variant={variant}
              hitSlop={{ left: gap / 2 }}
              repeats
              disabled={isResting || !steps.canRedo}
              isFaint={!steps.canRedo}
              onPress={() => {
                playLightImpact()
                steps.redo()
              }}
            />
          </>
        )}
      </View>
      {title && (
        <Text
          numberOfLines={2}
          style={[
            styles.title,
            { color: glassColors[variant].content, fontSize: sized(11), lineHeight: sized(15) },
          ]}
        >
          {formatTitleForWrapping(title)}
        </Text>
      )}
      <View style={(isResting || !canConfirm) && styles.resting}>
        <GlassButton
          label={confirmLabel}
          text={confirmLabel}
          variant={variant}
          disabled={isResting || !canConfirm}
          onPress={() => {
            playMediumImpact()
            return onConfirmPress?.()
          }}
        />
      </View>
    </Animated.View>
  )
}

/** Two names joined by "&" only break beside it. */
const formatTitleForWrapping = (title: string) =>
  title.includes(' & ')
    ? title
        .split(' & ')
        .map(name => name.replaceAll(' ', '\u00a0'))
        .join(' & ')
    : title

/**
 * The bar spans the full width, so 'box-none' is needed for touches between its buttons to reach
 * what lies below. The title takes no touches for the same reason.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    zIndex: 100,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  cluster: { flexDirection: 'row' },
  title: {
    flex: 1,
    marginHorizontal: 8,
    textAlign: 'center',
    fontWeight: '600',
    letterSpacing: -0.3,
    pointerEvents: 'none',
  },
  resting: { opacity: 0.6 },
})
