/*
 * Shows a card for the affiliate program, which opens the application sheet when pressed. Whether
 * there is a card at all, and whether it invites or confirms, comes from one query; only the open
 * state of the sheet is kept here. Both versions of the card share one layout and differ in their
 * words and icons. The same answer is passed on to the sheet, so card and sheet agree on whether
 * she has applied.
 */
import Feather from '@expo/vector-icons/Feather'
import { useQuery } from '@tanstack/react-query'
import { LinearGradient } from 'expo-linear-gradient'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { affiliateQuery } from '@/hooks/data/affiliate'
import { useUserId } from '@/hooks/data/user'
import type { FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { playMediumImpact } from '../ui/motion/haptics'
import { ThemedText } from '../ui/text/themed-text'
import { AffiliateProgramModal } from './affiliate-program-modal'
import { inkOn, toRgba } from './colors'

/** Offers the affiliate program while applications are open. */
export function AffiliateCard() {
  const { data, refetch } = useQuery(affiliateQuery(useUserId()))
  const [isOpen, setOpen] = useState(false)
  // Missing data counts as closed, so nothing flashes up while the first answer is loading or
  // after it has failed. The hooks stand above this return because they have to run on every
  // render.
  if (!data?.isOpen) return null
  // The sheet opens without waiting for the fresh answer. If that answer says she has applied, the
  // card and the open sheet both change over.
  const apply = () => {
    playMediumImpact()
    // She may have applied in another window.
    void refetch()
    setOpen(true)
  }
  // Only the invitation can be pressed. The sheet stands outside the choice, so it stays mounted,
  // and open if it was, when the card changes to the confirmation.
  return (
    <>
      {data.hasApplied ? (
        <Content
          mark="(APPLIED)"
          icon="check-circle"
          title="Application Submitted!"
          text="Thanks for applying. We'll review your submission and reach out soon."
          footer="Status Saved"
          footerIcon="check"
        />
      ) : (
        <Pressable label={`${offer.title}, ${offer.footer}`} onPress={apply}>
          <Content {...offer} />
        </Pressable>
      )}
      <AffiliateProgramModal visible={isOpen} hasApplied={data.hasApplied} onClose={() => setOpen(false)} />
    </>
  )
}

type ContentProps = {
  mark: string
  icon: FeatherName
  title: string
  text: string
  footer: string
  footerIcon: FeatherName
}

/**
 * Kept as one object because the title and footer are also joined into the label of the pressable
 * card.
 */
const offer: ContentProps = {
  mark: '(OPEN)',
  icon: 'star',
  title: 'Join Our Affiliate Program',
  text: 'Earn by creating content and sharing Orvi with your audience.',
  footer: 'Apply Now',
  footerIcon: 'arrow-up-right',
}

/**
 * The icon's automatic left margin takes up the free space of the first line and pushes it to the
 * far edge.
 */
const Content = ({ mark, icon, title, text, footer, footerIcon }: ContentProps) => (
  <LinearGradient
    colors={[toRgba(Colors.primary, 0.95), toRgba(Colors.primaryDark, 0.78)]}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 1 }}
    style={styles.card}
  >
    <View style={styles.line}>
      <View style={styles.chip}>
        <ThemedText type="small" weight="600" style={styles.words}>
          COMMUNITY
        </ThemedText>
      </View>
      <ThemedText type="small" weight="600" style={styles.words}>
        {mark}
      </ThemedText>
      <View style={styles.icon}>
        <Feather name={icon} size={20} color={ink} />
      </View>
    </View>
    <ThemedText type="subtitle" style={styles.words}>
      {title}
    </ThemedText>
    <ThemedText type="label" style={styles.words}>
      {text}
    </ThemedText>
    <View style={styles.line}>
      <ThemedText type="small" weight="600" style={styles.words}>
        {footer}
      </ThemedText>
      <Feather name={footerIcon} size={16} color={ink} />
    </View>
  </LinearGradient>
)

/**
 * Takes the same two opacities as the card's gradient, so a change to one belongs in the other
 * too. It has to stand above the styles, which read it as soon as the module loads.
 */
const ink = inkOn(Colors.primary, [0.95, 0.78])

const styles = StyleSheet.create({
  card: {
    gap: spacing.s,
    padding: spacing.l,
    borderWidth: 1,
    borderColor: toRgba(Colors.primary, 0.42),
    borderRadius: radius.l,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  chip: {
    paddingHorizontal: spacing.s,
    paddingVertical: spacing.xs,
    borderRadius: radius.s,
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
  icon: { marginLeft: 'auto' },
  words: { color: ink },
})
