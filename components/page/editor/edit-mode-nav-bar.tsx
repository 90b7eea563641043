/*
 * Draws a floating dock with three buttons. Two of them report the tab they stand for to
 * `onTabPress`, while the third goes straight to another route, so the caller hears nothing of it.
 * The dock keeps no state, and its measures go through `sized` from `useEditModeSizes`.
 */
import { router } from 'expo-router'
import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import { PressableScale } from '../../ui/buttons/pressable-scale'
import { Blur } from '../../ui/surfaces/blur'
import { SectionsIcon, StyleIcon, TemplateIcon } from './icons'
import type { CustomizationTab } from './preview-place'
import { useEditModeSizes } from './use-edit-mode-sizes'

type Props = {
  onTabPress(tab: CustomizationTab): void
  /** Lets touches through. */
  isResting: boolean
}

/** The dock at the bottom of the editor. */
export function EditModeNavBar({ onTabPress, isResting }: Props) {
  const { sized } = useEditModeSizes()
  // The dock, its blur and its pane share this radius, so that their corners coincide.
  const borderRadius = sized(36)
  return (
    <View
      role="toolbar"
      aria-label="Design"
      style={[
        styles.dock,
        isResting && styles.resting,
        {
          gap: sized(12),
          marginBottom: sized(24) + sized(20),
          paddingHorizontal: sized(16),
          paddingVertical: sized(8),
          borderRadius,
        },
      ]}
    >
      <Blur intensity={60} style={{ borderRadius }} />
      <View style={[styles.glass, { borderRadius }]} />
      <NavButton label="Style" icon={<StyleIcon size={sized(26)} />} onPress={() => onTabPress('style')} />
      <NavButton
        label="Sections"
        icon={<SectionsIcon size={sized(26)} />}
        onPress={() => onTabPress('sections')}
      />
      <NavButton
        label="Template"
        icon={<TemplateIcon size={sized(26)} />}
        onPress={() => router.push('/main/profile/coming-soon')}
      />
    </View>
  )
}

/**
 * `label` and `onPress` travel on together in `press`. Before sizing, the icon of 26 sits in a
 * field of 44, which leaves 9 on each side for the finger.
 */
function NavButton({ icon, ...press }: { label: string; icon: ReactElement; onPress(): void }) {
  const { sized } = useEditModeSizes()
  return (
    <PressableScale
      {...press}
      haptic
      targetScale={0.94}
      style={[styles.button, { width: sized(44), height: sized(44) }]}
    >
      {icon}
    </PressableScale>
  )
}

/**
 * The one colour of `glass` stands for both layers: its opacity is 1 - 0.82 × 0.96 = 0.213, and
 * its grey is 255 × 0.18 × 0.96 / 0.213 = 207. `resting` only stops touches, and the dock stays
 * drawn.
 */
const styles = StyleSheet.create({
  dock: {
    alignSelf: 'center',
    flexDirection: 'row',
    overflow: 'hidden',
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.2)',
  },
  resting: { pointerEvents: 'none' },
  glass: {
    ...StyleSheet.absoluteFill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(0,0,0,0.08)',
    // White at 18 % under black at 4 %.
    backgroundColor: 'rgba(207,207,207,0.21)',
    pointerEvents: 'none',
  },
  button: { alignItems: 'center', justifyContent: 'center' },
})
