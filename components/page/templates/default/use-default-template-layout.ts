/*
 * Supplies the measures for the default template, recalculated when the window or the safe area
 * changes. A fixed set for phones or desktops is picked by width, then extended with values that
 * depend on the window and its insets.
 */
import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

const contentMaxWidth = 736

const phone = {
  contentPaddingHorizontal: 16,
  contentPaddingBottom: 84,
  linkHeight: 58,
  linkPaddingHorizontal: 16,
  cardRadius: 10,
  cardPaddingVertical: 10,
  cardPaddingHorizontal: 16,
  cardMarginBottom: 4,
  contentRightGap: 8,
  navPaddingBottom: 12,
  headerPaddingHorizontal: 12,
  avatarSize: 126,
  infoContainerMarginTop: 14,
  socialRowGap: 2,
  socialRowMarginBottom: 8,
  socialButtonSize: 32,
  socialIconSize: 18,
  portfolioPaddingTop: 4,
  portfolioGap: 4,
  ctaHeight: 46,
  ctaRadius: 12,
  ctaBottom: 18,
  ctaFontSize: 14,
  ctaIconSize: 20,
}

/**
 * Typed after the phone set, so a measure added there must get a value here too.
 */
const desktop: typeof phone = {
  contentPaddingHorizontal: 20,
  contentPaddingBottom: 112,
  linkHeight: 64,
  linkPaddingHorizontal: 20,
  cardRadius: 12,
  cardPaddingVertical: 16,
  cardPaddingHorizontal: 20,
  cardMarginBottom: 6,
  contentRightGap: 12,
  navPaddingBottom: 24,
  headerPaddingHorizontal: 16,
  avatarSize: 168,
  infoContainerMarginTop: 20,
  socialRowGap: 6,
  socialRowMarginBottom: 10,
  socialButtonSize: 40,
  socialIconSize: 22,
  portfolioPaddingTop: 0,
  portfolioGap: 6,
  ctaHeight: 60,
  ctaRadius: 20,
  ctaBottom: 24,
  ctaFontSize: 16,
  ctaIconSize: 32,
}

/** The measures of the default template, in points. */
export function useDefaultTemplateLayout() {
  const { width } = useWindowDimensions()
  const { top, bottom } = useSafeAreaInsets()
  // 480 is still a phone and 481 a desktop.
  const isDesktop = width >= 481
  const sizes = isDesktop ? desktop : phone
  // The fixed sizes are spread first so that contentPaddingBottom can replace the one among them.
  // On a phone, a bottom inset of 34 keeps it at 84, while one of 70 raises it to 90. The desktop
  // radius grows with the width: 14 at 600, and 18 from 1000 on.
  return {
    ...sizes,
    isDesktop,
    contentMaxWidth,
    contentWidth: Math.min(width, contentMaxWidth),
    // The content begins below the bars over the page, and its end can be scrolled clear of them.
    headerPaddingTop: Math.max(96, top),
    contentPaddingBottom: Math.max(sizes.contentPaddingBottom, bottom + 20),
    linksPaddingBottom: Math.max(84, bottom + 20),
    portfolioRadius: isDesktop ? Math.min(18, Math.max(10, width * 0.01 + 8)) : 10,
  }
}
