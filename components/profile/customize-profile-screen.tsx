/*
 * Renders groups of link cards and, shortly after opening, scrolls to the group named by `section`
 * and makes its title glow. Each group reports its position through `onLayout` into a map held in
 * a ref, so measuring causes no extra renders. A single timer then reads that map, scrolls, and
 * stores the group's id in state, which turns on the glow. If she drags the list first, neither
 * the scroll nor the glow happens.
 */
import { type ComponentProps, useEffect, useEffectEvent, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { fontSize, radius, spacing } from '@/constants/layout'
import { LinkCard } from '../ui/buttons/link-card'
import { type ProfileSection, profileSections } from './profile-sections'

/** Keeps the section she came for clear of the header. */
const headerRoom = 120

/** Links to everything about her business that she can change. `section` is the group to scroll to. */
export function CustomizeProfileScreen({ section = '' }: { section?: string }) {
  const { bottom } = useSafeAreaInsets()
  const list = useRef<ScrollView>(null)
  // Top edge of each group within the scrolled content, by group id. An entry is overwritten
  // whenever its group is laid out again, so the jump uses the latest position.
  const tops = useRef(new Map<string, number>())
  const [found, setFound] = useState<string>()
  const hasScrolled = useRef(false)

  // An effect event, so the timer sees the `section` of the latest render although the effect has
  // no dependencies.
  const jump = useEffectEvent(() => {
    const top = tops.current.get(section)
    // With no measured group of that id there is nowhere to go, and the list stays at the top.
    if (top === undefined || hasScrolled.current) return
    // A group at 900 scrolls to 780, which leaves it 120 below the top edge. The first group
    // starts at 120 because of the content's padding, so it gives 0.
    list.current?.scrollTo({ y: Math.max(0, top - headerRoom) })
    setFound(section)
  })
  // Runs once on mount, so a later change of `section` doesn't scroll again. The delay gives the
  // groups time to report their layout, and the cleanup stops a jump after she has left.
  useEffect(() => {
    const timer = setTimeout(() => jump(), 800)
    return () => clearTimeout(timer)
  }, [])

  return (
    <ScrollView
      ref={list}
      showsVerticalScrollIndicator={false}
      onScrollBeginDrag={() => {
        // Only a drag by finger sets this. The `scrollTo` in `jump` doesn't begin a drag.
        hasScrolled.current = true
      }}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 56 }]}
    >
      {profileSections.map(group => (
        <Group
          key={group.id}
          group={group}
          glows={group.id === found}
          onLayout={({ nativeEvent: { layout } }) => tops.current.set(group.id, layout.y)}
        />
      ))}
    </ScrollView>
  )
}

type GroupProps = { group: ProfileSection; glows: boolean } & Pick<ComponentProps<typeof View>, 'onLayout'>

/**
 * The remaining card fields are spread last, so a card can override the props set before them.
 * Routes serve as keys and must be unique within a group.
 */
function Group({ group: { title, cards }, glows, onLayout }: GroupProps) {
  return (
    <View onLayout={onLayout} style={styles.group}>
      <Animated.View style={[styles.strip, glows && glow.strip]}>
        <Animated.Text role="heading" style={[styles.groupTitle, glows && glow.title]}>
          {title}
        </Animated.Text>
      </Animated.View>
      {cards.map(({ name, route, isNew, ...card }) => (
        <LinkCard
          key={route}
          ground="white"
          title={name}
          badge={isNew ? 'New' : undefined}
          onPress={() => openPath(route)}
          {...card}
        />
      ))}
    </View>
  )
}

/** Highlights the title once the list has stopped scrolling. */
const glowTiming = { animationDelay: 300, animationDuration: 800 } as const
/**
 * Strip and title share their timing so that they pulse together: 300 ms of delay plus a quarter
 * of 800 ms puts the peak at 500 ms. No fill mode is set, so the title goes back to its normal
 * grey afterwards.
 */
const glow = css.create({
  strip: {
    ...glowTiming,
    animationName: {
      from: { boxShadow: '0px 0px 0px rgba(74, 144, 226, 0)' },
      '25%': { boxShadow: '0px 0px 10px rgba(74, 144, 226, 0.3)' },
      to: { boxShadow: '0px 0px 0px rgba(74, 144, 226, 0)' },
    },
  },
  title: {
    ...glowTiming,
    animationName: {
      from: { color: Colors.primary, opacity: 1 },
      '25%': { color: Colors.primary, opacity: 0.5 },
      to: { color: Colors.primary, opacity: 1 },
    },
  },
})

const styles = StyleSheet.create({
  content: { gap: spacing.xl, paddingTop: headerRoom, paddingHorizontal: spacing.l },
  group: { gap: spacing.s },
  strip: { borderRadius: radius.s, paddingHorizontal: spacing.xs },
  groupTitle: { fontFamily: 'System', fontSize: fontSize.small, lineHeight: 24, color: Colors.textSecondary },
})
