/*
 * Lays out a column of tiles to the right of the scaled page and a panel at the bottom for the
 * selected one. The order and the visibility of the sections belong to the parent: a drag or a
 * toggle only reports to it, and the new list comes back through `sections`. Kept here are just
 * the selected id and whether the notice is showing. Positions come from the same calculations
 * that place the page, so the column and the page have to change together.
 */
import { useState } from 'react'
import { AccessibilityInfo, StyleSheet, Text, View } from 'react-native'
import Animated, { FadeIn, FadeOut, SlideInRight, SlideOutRight } from 'react-native-reanimated'
import type { TemplateSection } from '@/services/page/template-settings'
import { ReorderableCardListInner } from '../../ui/lists/reorderable-card-list'
import { playLightImpact } from '../../ui/motion/haptics'
import { LayerPanel } from './layer-panel'
import { calculateGutter, calculateSectionsPreviewScale, calculateSectionsSidePad } from './preview-sizes'
import { SectionTile } from './section-tile'
import { useEditModeSizes } from './use-edit-mode-sizes'

type Props = {
  sections: TemplateSection[]
  /**
   * Receives the whole list in its new order, including the sections that can't be dragged.
   */
  onSectionsChange(sections: TemplateSection[]): void
  /** Returns false if the section can't be hidden. */
  onToggleSection(id: string): boolean
  /** Brings a section of the page into view. */
  onSectionPress(id: string): void
}

/**
 * Names by section id. An id without an entry is shown as it is, both on its tile and in the
 * panel.
 */
const names = new Map([
  ['portfolio', 'Portfolio'],
  ['links', 'Links'],
  ['pricing', 'Pricing'],
  ['about', 'About'],
  ['create_site', 'Create Orvi Site'],
])

const notice = 'Oops! Keep at least one section visible.'
const noticeMs = 1600

/** The sections of her page, beside it: to show, to hide and to drag into another order. */
export function SectionsManager({ sections, onSectionsChange, onToggleSection, onSectionPress }: Props) {
  const { width, height, previewTop, sized } = useEditModeSizes()
  // An id and not the section itself, so that the panel reads the current `enabled` after a
  // toggle. It can also be 'profile', which comes from the fixed tile at the top.
  const [selected, select] = useState<string>()
  const [isRefused, setRefused] = useState(false)

  const gutter = calculateGutter(width)
  const pageWidth = width * calculateSectionsPreviewScale(width, height)
  const pageLeft = calculateSectionsSidePad(width, height)
  // What is left beside the page after three gutters, but no more than 58 scaled points. In a
  // window of 390 x 844 that is 390 - 296.4 - 29.25 = 64.35, so the tile is 58 wide. The lower
  // bound of 0 keeps the width from becoming negative.
  const size = Math.max(0, Math.min(width - pageWidth - 3 * gutter, sized(58)))
  const gap = Math.min(gutter, sized(12))

  // The button that promotes the app is always the last one.
  const movable = sections.filter(({ id }) => id !== 'create_site')
  // Kept apart from the draggable list and appended again after each reorder. Without that, a drag
  // would drop these sections from the saved order.
  const promo = sections.filter(({ id }) => id === 'create_site')
  // Stays undefined before the first selection. The panel then gets no title and no visibility,
  // and its toggle does nothing.
  const shown = sections.find(({ id }) => id === selected)
  // Selects the tile and moves the page to its section. The promo tile calls `select` alone, so
  // the page stays where it is.
  const choose = (id: string) => {
    select(id)
    onSectionPress(id)
  }

  const toggle = (id: string) => {
    playLightImpact()
    // The toggle is tried first, so a press still counts while the notice is up. A second refusal
    // in that time neither announces the notice again nor prolongs it.
    if (onToggleSection(id) || isRefused) return
    setRefused(true)
    AccessibilityInfo.announceForAccessibility(notice)
    // The third argument is passed on to `setRefused`, which hides the notice after 1600 ms.
    setTimeout(setRefused, noticeMs, false)
  }

  return (
    <>
      <Animated.View
        entering={SlideInRight.springify().damping(15).stiffness(90)}
        exiting={SlideOutRight.springify().damping(15).stiffness(90)}
        style={[styles.column, { left: pageLeft + pageWidth + gutter, top: previewTop, width: size }]}
      >
        <View style={{ paddingBottom: gap }}>
          <SectionTile name="Profile" size={size} isLocked onPress={() => choose('profile')} />
        </View>
        <ReorderableCardListInner
          isOpen
          data={movable}
          keyExtractor={({ id }) => id}
          onDragStart={({ id }) => {
            // A drag also selects its section, so the panel shows what she is moving.
            playLightImpact()
            choose(id)
          }}
          onDragEnd={playLightImpact}
          onReorder={reordered => onSectionsChange([...reordered, ...promo])}
          renderItem={({ item: { id, enabled }, onLongPressDrag }) => (
            <View style={{ paddingBottom: gap }}>
              <SectionTile
                name={names.get(id) ?? id}
                size={size}
                isHidden={!enabled}
                onPress={() => choose(id)}
                onLongPress={onLongPressDrag}
              />
            </View>
          )}
        />
        {promo.map(({ id, enabled }) => (
          <SectionTile
            key={id}
            name="Create Orvi Site"
            isPromo
            size={size}
            isHidden={!enabled}
            onPress={() => select(id)}
          />
        ))}
      </Animated.View>
      <Animated.View
        entering={FadeIn.duration(300)}
        exiting={FadeOut.duration(300)}
        style={[styles.panel, { left: pageLeft, width: pageWidth }]}
      >
        <LayerPanel
          title={selected === 'profile' ? 'Profile Header' : shown && (names.get(shown.id) ?? shown.id)}
          isVisible={shown?.enabled}
          tip={
            selected === 'links'
              ? 'Tip: drag links directly in the preview to reorder'
              : 'Select a layer and drag to reorder'
          }
          onToggle={() => shown && toggle(shown.id)}
        />
      </Animated.View>
      {isRefused && (
        <Animated.View
          role="status"
          entering={FadeIn.duration(150)}
          exiting={FadeOut.duration(150)}
          style={[styles.notice, { left: gutter, right: gutter }]}
        >
          <Text style={[styles.noticeText, { fontSize: sized(12) }]}>{notice}</Text>
        </Animated.View>
      )}
    </>
  )
}

/**
 * The notice lies above the column and the panel (110 over 90) and takes no touches. The column's
 * own empty area lets touches through as well, while its tiles still receive them.
 */
const styles = StyleSheet.create({
  column: { position: 'absolute', zIndex: 90, pointerEvents: 'box-none' },
  panel: { position: 'absolute', zIndex: 90, bottom: 20 },
  notice: { position: 'absolute', zIndex: 110, bottom: 100, alignItems: 'center', pointerEvents: 'none' },
  noticeText: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 16,
    overflow: 'hidden',
    color: 'white',
    fontWeight: '600',
    textAlign: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.65)',
  },
})
