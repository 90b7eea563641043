import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { placeTooltip } from '@/utils/placement'
import { Pressable } from '../buttons/pressable'
import { useAnchor } from '../layers/anchor'
import { Overlay } from '../layers/overlay'
import { ThemedText } from '../text/themed-text'

type Props = {
  text: string
  iconSize?: number
  iconColor?: string
  maxWidth?: number
  containerStyle?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  horizontalOffset?: number
  verticalOffset?: number
}

/** A small icon that explains what is beside it when pressed. */
export function InfoTooltip({
  text,
  iconSize = 14,
  iconColor = Colors.subtext,
  maxWidth = 250,
  containerStyle,
  textStyle,
  horizontalOffset = 0,
  verticalOffset = 0,
}: Props) {
  const { ref, frame, isOpen, open, close } = useAnchor()
  const [height, setHeight] = useState(60)
  const bubble = { maxWidth, height, horizontalOffset, verticalOffset }
  const place = placeTooltip(frame, useWindowDimensions(), bubble)
  return (
    <>
      <Pressable
        ref={ref}
        label="More information"
        expanded={isOpen}
        hitSlop={(touchSize - iconSize) / 2}
        onPress={open}
      >
        <Feather name="info" size={iconSize} color={iconColor} />
      </Pressable>
      <Overlay visible={isOpen} onClose={close}>
        <Pressable label={text} pressedOpacity={1} onPress={close} style={StyleSheet.absoluteFill}>
          <View
            onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
            style={[styles.bubble, place, containerStyle]}
          >
            <ThemedText type="caption" color="text" style={textStyle}>
              {text}
            </ThemedText>
          </View>
        </Pressable>
      </Overlay>
    </>
  )
}

export default InfoTooltip

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    paddingHorizontal: spacing.m,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.1)',
  },
})
