/*
 * Holds the buttons at the sides of the design panel. Those for wallpapers and for colours or
 * fonts differ in what they draw inside, and share one component that handles the press, the
 * selected and disabled state and the label below. The button that opens the labels stands apart,
 * since it is never selected and has no visible label. State comes in through props and presses go
 * out through callbacks, so the caller keeps both the choice and whether labels show.
 */
import Feather from '@expo/vector-icons/Feather'
import type { ReactNode } from 'react'
import { Image, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { DEFAULT_PATTERN } from '@/utils/page/wallpaper'
import { PressableScale } from '../../ui/buttons/pressable-scale'
import { Glass } from './glass'
import { MiniWallpaper, type Wallpaper } from './mini-wallpaper'

type ButtonProps = {
  label: string
  isSelected: boolean
  /**
   * Passed to the pressable and also fades the button to 0.4. Icon buttons leave it out of their
   * props.
   */
  isDisabled?: boolean
  onPress(): void
  /**
   * The side of the square in points. The label below it comes on top of this height.
   */
  size: number
  showLabel: boolean
}

/** Gives the page another kind of wallpaper, which the button shows in the colours of the page. */
export const WallpaperButton = ({ wallpaper, ...button }: ButtonProps & { wallpaper: Wallpaper }) => (
  <SideButton {...button}>
    <MiniWallpaper {...wallpaper} wallpaperPattern={DEFAULT_PATTERN} />
    {wallpaper.wallpaperType === 'blur' && (
      <Image source={require('@/assets/images/grain-grey.png')} resizeMode="repeat" style={styles.grain} />
    )}
  </SideButton>
)

type IconButtonProps = Omit<ButtonProps, 'isDisabled'> & {
  /**
   * Decides more than the picture: with "type" the label slides in, and the icon is slightly faint
   * while not selected.
   */
  icon: 'droplet' | 'type'
  iconSize: number
  /**
   * Can be the background colour of the page, even black, hence the light shadow on the icon.
   */
  color: string
}

/** Shows colours or fonts at the bottom. */
export const IconButton = ({ icon, iconSize, color, ...button }: IconButtonProps) => (
  <SideButton {...button} labelSlides={icon === 'type'}>
    <Glass isSelected={button.isSelected} borderRadius={Math.round(0.3 * button.size)} />
    <Animated.View
      style={{
        opacity: icon === 'type' && !button.isSelected ? 0.85 : 1,
        transform: [{ scale: button.isSelected ? 1.05 : 1 }],
        transitionProperty: ['opacity', 'transform'],
        transitionDuration: 100,
      }}
    >
      <Feather name={icon} size={iconSize} color={color} style={styles.icon} />
    </Animated.View>
  </SideButton>
)

/**
 * Plays when the label is mounted, which happens each time `showLabel` turns true. The label comes
 * down 4 points while it fades in.
 */
const slideIn = css.create({
  style: {
    animationName: {
      from: { opacity: 0, transform: [{ translateY: -4 }] },
      to: { opacity: 1, transform: [{ translateY: 0 }] },
    },
    animationDuration: 120,
  },
})

/**
 * The label is given to the pressable and hidden as text, so that a screen reader doesn't read it
 * twice. Children are clipped to the round corners by `overflow` in the button style.
 */
function SideButton({
  label,
  isSelected,
  isDisabled,
  onPress,
  size,
  showLabel,
  labelSlides,
  children,
}: ButtonProps & { labelSlides?: boolean; children: ReactNode }) {
  // A size of 40 gives letters of 8 with a line height of 10. The lower limit of 7 takes effect
  // when the size falls below 32.5.
  const fontSize = Math.max(7, Math.round(0.2 * size))
  return (
    <View style={{ gap: Math.round(0.075 * size) }}>
      <PressableScale
        repeats
        label={label}
        selected={isSelected}
        disabled={isDisabled}
        onPress={onPress}
        targetScale={0.94}
        restingScale={isSelected ? 1.01 : 1}
        style={[
          styles.button,
          { width: size, height: size, borderRadius: Math.round(0.3 * size) },
          isDisabled && styles.disabled,
        ]}
      >
        {children}
      </PressableScale>
      {showLabel && (
        <Animated.Text
          aria-hidden
          style={[
            labelSlides && slideIn.style,
            styles.label,
            { fontSize, lineHeight: Math.round(1.25 * fontSize) },
          ]}
        >
          {label}
        </Animated.Text>
      )}
    </View>
  )
}

/** Shows or hides the labels of all buttons. */
export function DropdownButton({
  isOpen,
  onPress,
  size,
}: {
  isOpen: boolean
  onPress(): void
  size: number
}) {
  // Both states name a rotation, so the transition has an angle to start from and one to end at
  // when the arrow turns.
  const transform = [{ rotate: isOpen ? '180deg' : '0deg' }]
  return (
    <PressableScale
      repeats
      label="Labels"
      expanded={isOpen}
      onPress={onPress}
      targetScale={0.94}
      style={[styles.button, { width: size, height: size }]}
    >
      <Animated.View style={{ transform, transitionProperty: 'transform', transitionDuration: 120 }}>
        <Feather name="chevron-down" size={Math.round(0.4 * size)} color="rgba(255, 255, 255, 0.8)" />
      </Animated.View>
    </PressableScale>
  )
}

/**
 * `button` centres an icon, while wallpapers and glass fill it from edge to edge, because they are
 * positioned absolutely.
 */
const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  disabled: { opacity: 0.4 },
  /** Lets a black drop be seen as well. */
  icon: { textShadowColor: 'rgba(255, 255, 255, 0.6)', textShadowRadius: 2 },
  grain: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', opacity: 0.25 },
  label: {
    color: 'rgba(255, 255, 255, 0.8)',
    fontWeight: '500',
    letterSpacing: 0.1,
    textAlign: 'center',
  },
})
