/*
 * Lists the guides as expanding rows and lets at most one be open. `HowToSection` keeps the open
 * place and gives each `Playlist` a toggle, while `Playlist` turns the data of one guide into a
 * badge, numbered steps and a button that leads to the screen concerned. The open place is local,
 * so the first guide is open again whenever the section is mounted anew.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../ui/buttons/pressable'
import { entrance } from '../ui/motion/entrance'
import { ThemedText } from '../ui/text/themed-text'
import { getHowToPalette, toRgba } from './colors'
import { ExpandingRow, numberOf } from './expanding-row'
import { type HowToPlaylist, howToPlaylists } from './guides'
import { SectionIntro } from './section-intro'

/** Step-by-step guides to what she does most. One is open at a time. */
export function HowToSection() {
  // `undefined` means that all are closed. Compare it with an index and do not test it for truth,
  // since 0 is the first guide.
  const [open, setOpen] = useState<number | undefined>(0)
  return (
    <View style={styles.section}>
      <SectionIntro
        kicker="HOW-TO"
        title="How-To Playlists"
        subtitle="Queue a guide, follow each step, and move through setup faster."
        meta={`${howToPlaylists.length} playbooks • Tap a row to expand`}
      />
      {howToPlaylists.map((playlist, index) => (
        <Playlist
          key={playlist.title}
          playlist={playlist}
          index={index}
          isOpen={index === open}
          onPress={() => setOpen(index === open ? undefined : index)}
        />
      ))}
    </View>
  )
}

/**
 * The parent decides `isOpen`. `onPress` closes the guide if it is open and otherwise opens it in
 * place of the one that was.
 */
type Props = { playlist: HowToPlaylist; index: number; isOpen: boolean; onPress(): void }

/**
 * The steps go to `ExpandingRow` as children, which mounts them only while the guide is open, so
 * the pictures of closed guides are not mounted either. The button lies inside a body that closes
 * on a press; React Native offers a touch to the deepest view first, so a button that takes it
 * does not also close the row.
 */
function Playlist({ playlist, index, isOpen, onPress }: Props) {
  const { title, icon, steps, ctaLabel, ctaRoute } = playlist
  // Uses the index that the row gets too, so that badge, steps and chevron share one accent.
  const { accent, tint, border } = getHowToPalette(index)
  // Reckons 0.7 minutes a step, rounded and never below one: 3 steps give 2.1 and show as 2, and 6
  // steps give 4.2 and show as 4.
  const minutes = Math.max(1, Math.round(steps.length * 0.7))
  return (
    <ExpandingRow
      index={index}
      badge={
        <View style={[styles.badge, { backgroundColor: tint, borderColor: border }]}>
          <Feather name={icon} size={20} color={accent} />
        </View>
      }
      kicker={`PLAYLIST ${numberOf(index)}`}
      title={title}
      meta={`${steps.length} steps • ${minutes} min`}
      isOpen={isOpen}
      edge={border}
      slide={8}
      motion={entrance(index)}
      onPress={onPress}
    >
      <View
        style={[styles.body, { borderColor: toRgba(accent, 0.24), backgroundColor: toRgba(accent, 0.09) }]}
      >
        {steps.map(({ text, Image }, step) => (
          <View key={text} style={[styles.step, step > 0 && styles.divided]}>
            <View
              style={[
                styles.number,
                { backgroundColor: toRgba(accent, 0.16), borderColor: toRgba(accent, 0.38) },
              ]}
            >
              <ThemedText type="small" weight="700" style={{ color: accent }}>
                {step + 1}
              </ThemedText>
            </View>
            <View style={styles.texts}>
              <ThemedText type="body">{text}</ThemedText>
              {Image && (
                <View style={styles.picture}>
                  <Image size={200} />
                </View>
              )}
            </View>
          </View>
        ))}
        <Pressable
          label={ctaLabel}
          haptic
          onPress={() => openPath(ctaRoute)}
          style={[styles.button, { backgroundColor: toRgba(accent, 0.15), borderColor: toRgba(accent, 0.4) }]}
        >
          <ThemedText type="body" weight="600" style={{ color: accent }}>
            {ctaLabel}
          </ThemedText>
          <Feather name="arrow-right" size={18} color={accent} />
        </Pressable>
      </View>
    </ExpandingRow>
  )
}

/**
 * `divided` is applied from the second step on, which puts a line between steps but none above the
 * first. The badge and the number are circles because their radius is half their side, so change
 * both together.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.m },
  badge: {
    width: 44,
    height: 44,
    borderWidth: 1,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  body: { padding: spacing.l, borderTopWidth: 1 },
  step: { flexDirection: 'row', gap: spacing.m, paddingVertical: spacing.m },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: Colors.border },
  number: {
    width: 26,
    height: 26,
    borderWidth: 1,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, gap: spacing.m },
  picture: { alignItems: 'center' },
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    marginTop: spacing.s,
    borderWidth: 1,
    borderRadius: radius.m,
  },
})
