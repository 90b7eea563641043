/*
 * Draws an info icon that opens a bubble of text in an overlay, placed by the icon's frame. The
 * bubble is placed with an assumed height first and again once its real height is measured. A
 * pressable fills the whole overlay, so a tap anywhere, the bubble included, closes it.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { placeTooltip } from '@/utils/placement'
import { Pressable } from '../buttons/pressable'
import { useAnchor } from '../layers/anchor'
import { useLayerSize } from '../layers/layer'
import { Overlay } from '../layers/overlay'
import { ThemedText } from '../text/themed-text'

type Props = {
  text: string
  /**
   * The touch area grows by half the difference to `touchSize` on each side, so it keeps that size
   * whatever the icon's size.
   */
  iconSize?: number
  maxWidth?: number
}

/** A small icon that explains what is beside it when pressed. */
export function InfoTooltip({ text, iconSize = 14, maxWidth = 250 }: Props) {
  const { ref, frame, isOpen, open, close } = useAnchor()
  // 60 is a first guess, since the height is known only after the bubble is laid out. The measured
  // height outlasts closing, so the next opening starts from it.
  const [height, setHeight] = useState(60)
  const place = placeTooltip(frame, useLayerSize(), { maxWidth, height })
  return (
    <>
      <Pressable
        ref={ref}
        label="More information"
        expanded={isOpen}
        hitSlop={(touchSize - iconSize) / 2}
        onPress={open}
      >
        <Feather name="info" size={iconSize} color={Colors.subtext} />
      </Pressable>
      <Overlay visible={isOpen} onClose={close}>
        <Pressable label={text} pressedOpacity={1} onPress={close} style={StyleSheet.absoluteFill}>
          <View
            onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
            style={[styles.bubble, place]}
          >
            <ThemedText type="caption" color="text">
              {text}
            </ThemedText>
          </View>
        </Pressable>
      </Overlay>
    </>
  )
}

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
