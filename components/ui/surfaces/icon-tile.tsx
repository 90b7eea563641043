/*
 * Centres its children in a tinted square of fixed size. The caller's `style` comes last, so it
 * can replace the colour or any other value.
 */
import type { PropsWithChildren } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius } from '@/constants/layout'

/**
 * Serves as both width and height, which keeps the tile square.
 */
export const tileSize = 40

/** The small rounded square behind the icon of a row. */
export const IconTile = ({ style, children }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) => (
  <View style={[styles.tile, style]}>{children}</View>
)

const styles = StyleSheet.create({
  tile: {
    width: tileSize,
    height: tileSize,
    borderRadius: radius.m,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.backgroundTertiary,
  },
})
