/*
 * Shows a subject with its icon, a title, a text and optional tags, followed by whatever children
 * the caller adds. The subject appears either as a pill or as an icon tile with a caption beside
 * it, depending on hasPill. It holds no state, so tags that describe settings are as current as
 * the props.
 */
import Feather from '@expo/vector-icons/Feather'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { IconTile } from '../ui/surfaces/icon-tile'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Each tag's text is also its React key, so the texts within one list have to differ from each
 * other.
 */
type Props = PropsWithChildren<{
  /**
   * Drawn at size 14 inside the pill and at 20 on the tile.
   */
  icon: FeatherName
  /** Names the subject, above the title. */
  eyebrow: string
  /** Puts icon and subject into one pill. */
  hasPill?: boolean
  title: string
  text: string
  /** The current settings in a few words each. Empty ones aren't shown. */
  tags?: string[]
}>

/** The card at the top of a settings screen that says what the settings do for her. */
export const HeroCard = ({ icon, eyebrow, hasPill = false, title, text, tags = [], children }: Props) => (
  <View style={styles.card}>
    {hasPill ? (
      <View style={[styles.tag, styles.pill]}>
        <Feather name={icon} size={14} color={Colors.primary} />
        <ThemedText type="caption" color="text" weight="600">
          {eyebrow}
        </ThemedText>
      </View>
    ) : (
      <View style={styles.top}>
        <IconTile style={styles.tile}>
          <Feather name={icon} size={20} color={Colors.primary} />
        </IconTile>
        <ThemedText type="caption" weight="600" style={styles.eyebrow}>
          {eyebrow}
        </ThemedText>
      </View>
    )}
    <View>
      <ThemedText role="heading" type="subtitle">
        {title}
      </ThemedText>
      <ThemedText type="hint">{text}</ThemedText>
    </View>
    {tags.length > 0 && (
      <View style={styles.tags}>
        {tags.filter(Boolean).map(tag => (
          <View key={tag} style={styles.tag}>
            <ThemedText type="caption" color="text" weight="600">
              {tag}
            </ThemedText>
          </View>
        ))}
      </View>
    )}
    {children}
  </View>
)

/**
 * The pill is a tag with more on top: it takes padding, corners and background from tag, then adds
 * the row layout. Its alignSelf keeps it as wide as its content, where the card would otherwise
 * stretch it from edge to edge.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.m, padding: spacing.l, borderRadius: radius.l, backgroundColor: Colors.highlight },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  pill: { alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  tile: { backgroundColor: Colors.background },
  eyebrow: { flexShrink: 1, textTransform: 'uppercase', letterSpacing: 0.5 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  tag: {
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
})
