/*
 * Draws a floating frosted pill that opens the store listing from the settings when pressed. Sizes
 * come from the template's layout, which also tells whether the pill sits centred or, on desktop,
 * at the right.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { Image, StyleSheet, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import { settings } from '@/constants/settings'
import { PressableScale } from '../../../ui/buttons/pressable-scale'
import { Blur } from '../../../ui/surfaces/blur'
import { Logo } from '../../../ui/surfaces/logo'
import { PageText } from '../../look/page-text'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/**
 * Used twice, as the label of the pressable and as the text on it, so that the two can't drift
 * apart.
 */
const label = 'Create an Orvi Site'
const ink = 'rgba(0, 0, 0, 0.8)'

/** Invites visitors to make a page of their own. Floats over the end of the page, `bottom` points being covered there. */
export function CreateOrviSiteButton({ bottom }: { bottom: number }) {
  const { isDesktop, ctaBottom, ctaHeight, ctaRadius, ctaFontSize, ctaIconSize } = useDefaultTemplateLayout()
  // Later children are painted over earlier ones: blur, then the white gradient, then the grain,
  // with logo and text on top. `styles.right` has to follow `styles.layer` to override its `right`
  // and `alignItems`.
  return (
    <View style={[styles.layer, isDesktop && styles.right, { bottom: bottom + ctaBottom }]}>
      <PressableScale
        label={label}
        targetScale={0.98}
        onPress={() => openTypedLink(settings.storeListingUrl)}
        style={[
          styles.pill,
          { height: ctaHeight, borderRadius: ctaRadius, paddingHorizontal: isDesktop ? 24 : 22 },
        ]}
      >
        <Blur intensity={30} />
        <LinearGradient
          colors={['rgba(255, 255, 255, 0.7)', 'rgba(255, 255, 255, 0.45)']}
          style={StyleSheet.absoluteFill}
        />
        <Image source={require('@/assets/images/grain-grey.png')} resizeMode="repeat" style={styles.grain} />
        <View>
          <Logo size={ctaIconSize} color={ink} />
        </View>
        <PageText font="System" numberOfLines={1} style={[styles.text, { fontSize: ctaFontSize }]}>
          {label}
        </PageText>
      </PressableScale>
    </View>
  )
}

/**
 * The layer spans the full width, so `box-none` lets touches beside the pill through to the page.
 * `overflow` clips the blur, gradient and grain to the rounded corners. Text wider than 180 points
 * is cut off, as it has one line.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none' },
  right: { right: 24, alignItems: 'flex-end' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '#FFFFFF',
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.12)',
  },
  grain: { ...StyleSheet.absoluteFill, width: '100%', height: '100%', opacity: 0.08 },
  text: { maxWidth: 180, fontWeight: '600', color: ink },
})
