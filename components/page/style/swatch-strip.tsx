import { memo, type ReactNode, useState } from 'react'
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { type PlacedRow, SWATCH_GAP } from './place-swatches'

type Props<Swatch> = {
  rows: PlacedRow<Swatch>[]
  /** The height of a swatch. */
  height: number
  /** So much is drawn on either side of what is in view. */
  margin?: number
  /** Leaves a line for captions below. */
  hasCaptions?: boolean
  isSelected(swatch: Swatch): boolean
  children(swatch: Swatch, isSelected: boolean): ReactNode
}

/** Room for the glow around a marked swatch. */
const glow = 12

/** Rows of swatches that scroll sideways together. There are many, so only those near the view are drawn. */
export function SwatchStrip<Swatch extends { id: string }>({
  rows,
  height,
  margin = 0,
  hasCaptions = true,
  isSelected,
  children,
}: Props<Swatch>) {
  const window = useWindowDimensions()
  const step = rows[0]?.swatches[0]?.width ?? height
  const [scrolled, setScrolled] = useState(0)
  /** The first swatch in view and the one after the last, as if all stood side by side from the start. */
  const spanAt = (x: number) => [Math.floor(x / step), Math.ceil((x + window.width) / step)] as const
  const [first, last] = spanAt(scrolled)
  /** The rows are only drawn anew when a swatch comes into view or leaves it. */
  const follow = (x: number) => {
    const span = spanAt(x)
    if (span[0] !== first || span[1] !== last) setScrolled(x)
  }
  const isNear = ({ x, width }: { x: number; width: number }) =>
    x + width > first * step - margin && x < last * step + margin

  const captionSize = Math.max(6, Math.round(0.15 * height))
  const captionTop = rows.length * (height + SWATCH_GAP)
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      overScrollMode="never"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.x)}
      style={styles.strip}
      contentContainerStyle={styles.content}
    >
      <View
        style={{
          width: Math.max(...rows.map(({ width }) => width)),
          height: hasCaptions ? captionTop + Math.round(0.2 * height) : captionTop - SWATCH_GAP,
        }}
      >
        {rows.map(({ swatches, dividers }, place) => (
          <View key={place} style={[styles.row, { top: place * (height + SWATCH_GAP), height }]}>
            {swatches.filter(isNear).map(({ swatch, x, width }) => (
              <Placed key={swatch.id} {...{ swatch, x, width, height }} isMarked={isSelected(swatch)}>
                {children}
              </Placed>
            ))}
            {dividers.map(({ x, width }) => (
              <View
                key={x}
                style={[
                  styles.divider,
                  {
                    left: x + width / 2,
                    top: 0.1 * height,
                    height: 0.8 * height,
                    width: Math.max(0.5, 0.0125 * height),
                  },
                ]}
              />
            ))}
          </View>
        ))}
        {rows
          .flatMap(({ captions }) => captions)
          .map(({ text, x, width }) => (
            <Text
              key={text}
              style={[
                styles.caption,
                { left: x, minWidth: width, top: captionTop, fontSize: captionSize, lineHeight: captionSize },
              ]}
            >
              {text}
            </Text>
          ))}
      </View>
    </ScrollView>
  )
}

type PlacedProps<Swatch> = Pick<Props<Swatch>, 'height' | 'children'> & {
  swatch: Swatch
  x: number
  width: number
  isMarked: boolean
}

/** Memoised, so that scrolling only draws the swatches that come into view. */
const Placed = memo(function Placed<Swatch>({
  swatch,
  x,
  width,
  height,
  isMarked,
  children,
}: PlacedProps<Swatch>) {
  return (
    <View style={[styles.placed, { left: x, width, height }, isMarked && styles.lowered]}>
      {children(swatch, isMarked)}
    </View>
  )
}) as <Swatch>(props: PlacedProps<Swatch>) => ReactNode

const styles = StyleSheet.create({
  strip: { marginTop: -glow },
  content: { paddingTop: glow, paddingHorizontal: spacing.xs },
  row: { position: 'absolute', left: 0, right: 0 },
  placed: { position: 'absolute' },
  /** Its glow lies below the other swatches. */
  lowered: { zIndex: -1 },
  divider: { position: 'absolute', backgroundColor: 'rgba(255, 255, 255, 0.4)' },
  caption: {
    position: 'absolute',
    color: 'rgba(255, 255, 255, 0.5)',
    fontStyle: 'italic',
    letterSpacing: 0.15,
    textAlign: 'center',
  },
})
