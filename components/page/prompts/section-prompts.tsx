/*
 * Draws the prompts that stand where a page has no photos, links, services or details yet, and
 * leads from each to the screen where they are added. The exported components hold just the words
 * and the name of a screen. They pass these down, some through a card with a caption or a title,
 * to one shared button, which builds the route from the screen name and opens it. Nothing here
 * checks whether a prompt is needed, so the caller decides when to show one.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import { router } from 'expo-router'
import type { PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { Pressable, type PressableProps } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

/*
 * What her page asks her to fill in where it has nothing to show. These cards look the same whatever she has made of
 * the page, so that she doesn't take them for a part of it.
 */

type Screen = 'portfolio' | 'links' | 'services' | 'profile' | 'address' | 'hours' | 'policies'

/**
 * `screen` becomes the last segment of the route, so a new name in `Screen` needs a route of the
 * same name under customize-profile. `action` is the label of the button, and also its visible
 * words unless children replace them.
 */
type Prompt = { screen: Screen; action: string }

/** `size` is the width of a photo in the grid. */
export const PortfolioEmptyState = ({ size }: { size: number }) => (
  <Plus screen="portfolio" action="Add images" style={[styles.tile, { width: size, height: size }]} />
)

export const LinksEmptyState = () => (
  <CardPrompt
    caption="Links"
    screen="links"
    action="Add your first link"
    hint="Share your social media profiles"
  />
)

export const PricingEmptyState = () => (
  <CardPrompt
    caption="Services"
    screen="services"
    action="Add your first service"
    hint="Set up pricing and duration"
  />
)

export const AboutBioEmptyState = () => (
  <AboutSectionEmptyState title="About Me" screen="profile" action="Add your bio" />
)

export const AboutAddressEmptyState = () => (
  <AboutSectionEmptyState title="Business Address" screen="address" action="Add business address" />
)

export const AboutHoursEmptyState = () => (
  <AboutSectionEmptyState title="Business Hours" screen="hours" action="Set business hours" />
)

export const AboutPoliciesEmptyState = () => (
  <AboutSectionEmptyState title="Policies" screen="policies" action="Add business policies" />
)

/**
 * The whole card is the button here, with the caption above and outside it. The action is drawn as
 * a child in place of the default words, so that the hint can stand below it, and still goes to
 * `Plus` within `prompt` as the label.
 */
const CardPrompt = ({ caption, hint, ...prompt }: Prompt & { caption: string; hint: string }) => (
  <View style={styles.captioned}>
    <ThemedText type="small">{caption}</ThemedText>
    <Plus {...prompt} style={[styles.card, styles.row]}>
      <View style={styles.texts}>
        <ThemedText type="body" weight="600" style={styles.main}>
          {prompt.action}
        </ThemedText>
        <ThemedText type="small" color="primary">
          {hint}
        </ThemedText>
      </View>
    </Plus>
  </View>
)

/**
 * Unlike in `CardPrompt`, the card itself is a plain view and just the row below the title can be
 * pressed.
 */
const AboutSectionEmptyState = ({ title, ...prompt }: Prompt & { title: string }) => (
  <View style={[styles.card, styles.about]}>
    <ThemedText type="body" weight="600">
      {title}
    </ThemedText>
    <Plus {...prompt} style={styles.action} />
  </View>
)

type PlusProps = PropsWithChildren<Prompt & Pick<PressableProps, 'style'>>

/** A plus with the action beside it, or with other words for the same. */
const Plus = ({ screen, action, style, children }: PlusProps) => (
  <Pressable
    label={action}
    onPress={() => router.push(`/main/dashboard/customize-profile/${screen}`)}
    style={style}
  >
    <Ionicons name="add" size={20} color={Colors.primary} />
    {children ?? (
      <ThemedText type="label" color="primary" weight="500">
        {action}
      </ThemedText>
    )}
  </Pressable>
)

/**
 * `Plus` sets no layout of its own. `row` and `action` put the plus beside the words, while `tile`
 * keeps the default column, which puts it above them. `action` is at least `touchSize` high, which
 * is why `about` adds padding at the top but none at the bottom.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: spacing.l, borderRadius: radius.m, backgroundColor: Colors.background },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
  },
  captioned: { gap: spacing.s },
  row: { height: 72, flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  texts: { flex: 1 },
  main: { color: '#334155' },
  about: { paddingTop: spacing.m },
  action: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center', gap: spacing.s },
})
