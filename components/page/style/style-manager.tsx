/*
 * Lays the controls for a page's look over its preview: buttons at both sides and a slider at the
 * bottom that shows either colours or fonts. What is selected is worked out on each render from
 * the design and the page as drawn, and a press sends one or more edits through `change`, whose
 * result comes back as new props. Just the open labels are kept in state here, while the font mode
 * belongs to the parent. Colours taken from her photo are fetched alongside and join the swatches
 * when they arrive.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, {
  FadeIn,
  FadeInDown,
  FadeInUp,
  FadeOut,
  FadeOutDown,
  SlideInRight,
  SlideOutRight,
} from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { spacing } from '@/constants/layout'
import { findTemplate } from '@/constants/page/templates'
import { imageColorsQuery } from '@/hooks/data/image-colors'
import { userQuery, useUserId } from '@/hooks/data/user'
import type { TemplateSettings } from '@/services/page/template-settings'
import { type GradientStyle, getEffectiveWallpaperType, type WallpaperType } from '@/utils/page/wallpaper'
import type { Edit } from '../editor/change-history'
import { calculateStyleSideInset, getEditModeButtonScale } from '../editor/preview-sizes'
import {
  matchBlur,
  pickColors,
  pickFontPairing,
  pickGradientStyle,
  pickPattern,
  pickWallpaperType,
} from '../editor/style-rules'
import { useEditModeSizes } from '../editor/use-edit-mode-sizes'
import { PageLook } from '../look/page-look'
import type { TemplateProps } from '../templates/template-props'
import { buildAvatarPalettes } from './avatar-palettes'
import { ColorSchemeSlider } from './color-scheme-slider'
import { FontSchemeSlider } from './font-scheme-slider'
import { DropdownButton, IconButton, WallpaperButton } from './side-buttons'
import { arrangeSwatches, isMarked, type SwatchScheme } from './swatches'

type Props = {
  /**
   * The settings as stored. The component replaces their `wallpaperType` with the one that is
   * drawn, so what is marked agrees with what she sees.
   */
  design: TemplateSettings
  /** The page as it is drawn with this design. */
  page: TemplateProps
  /** Each call is a step that can be undone. */
  change(edit: Edit): void
  /**
   * Kept by the parent. It can be true for a template without a choice of fonts, and colours are
   * shown then all the same.
   */
  isFontMode: boolean
  onFontModeChange(isFontMode: boolean): void
  /**
   * In a browser, this fades the whole panel out over 200 milliseconds. Elsewhere the parts leave
   * by their own exit animations.
   */
  isClosing: boolean
}

/**
 * `gradientStyle` tells apart choices of the same type. Where it is missing, the type alone
 * decides whether the choice is selected.
 */
type Choice = { label: string; type: WallpaperType; gradientStyle?: GradientStyle }

/**
 * The labels are also the React keys of the buttons, so no two may be the same.
 */
const choices: Choice[] = [
  { label: 'Solid', type: 'solid' },
  { label: 'Full', type: 'gradient', gradientStyle: 'full' },
  { label: 'Fade', type: 'gradient', gradientStyle: 'fade' },
  { label: 'Blur', type: 'blur' },
  { label: 'Pattern', type: 'pattern' },
]

/** Wallpapers, colours and fonts, laid around the page that she designs. */
export function StyleManager({ page, change, isFontMode, onFontModeChange, isClosing, ...given }: Props) {
  // Some templates draw a stored pattern as a solid colour.
  const design = { ...given.design, wallpaperType: page.wallpaperType }
  const [showsLabels, setShowsLabels] = useState(false)
  const { width, height } = useWindowDimensions()
  const { previewTop } = useEditModeSizes()
  const insets = useSafeAreaInsets()
  // Empty until the colours of the photo have arrived, so the slider is first drawn without them.
  const avatarPalettes = useAvatarPalettes(page.avatarUrl)
  // Used for the theme id alone, which stays undefined while the user is loading.
  const { data: user } = useQuery(userQuery(useUserId()))
  const { templateId, wallpaperType } = design
  const { avatarUrl, colors } = page

  const scale = getEditModeButtonScale(width, height)
  // One size for side buttons and colour swatches, and the height of the font swatches: 40 at a
  // scale of 1, and 36 at 0.9.
  const size = Math.round(40 * scale)
  const spaced = {
    // Not `gap`, whose changes a phone doesn't animate.
    rowGap: showsLabels ? 6 : Math.round(2 * scale),
    transitionProperty: 'rowGap',
    transitionDuration: 100,
  } as const
  const button = { size, showLabel: showsLabels }
  // Strictly null: a template with fonts of its own gets no font button, and neither does one that
  // `findTemplate` doesn't find, since undefined isn't null.
  const hasFonts = findTemplate(templateId)?.ownFonts === null
  // Used below instead of `isFontMode`, so that a template without a choice of fonts can't leave
  // the font slider open.
  const showsFonts = hasFonts && isFontMode

  // The style of a gradient is set before the type, and the type is left alone if the page is a
  // gradient already. From Solid, "Fade" thus makes three edits: style, type and blur. From "Full"
  // it makes two, style and blur. The blur is matched to the photo last in either case.
  const pickWallpaper = ({ type, gradientStyle }: Choice) => {
    if (gradientStyle) change(pickGradientStyle(gradientStyle))
    if (!gradientStyle || wallpaperType !== type) change(pickWallpaperType(type))
    change(matchBlur(avatarUrl))
  }
  // A swatch that carries a pattern makes a single edit and stops there. One with colours alone
  // sets these and then matches the blur to the photo.
  const pickSwatch = (swatch: SwatchScheme) => {
    if (swatch.pattern) return change(pickPattern(swatch.pattern))
    change(pickColors(swatch))
    change(matchBlur(avatarUrl))
  }

  // From top to bottom: an empty view that pushes the side buttons down, the buttons, a space that
  // takes the remaining height, and the slider. The empty view is 0.345 of the window's height
  // less 40, so 236 at a height of 800, and never more than 280. It may shrink, which leaves room
  // for the controls in a low window.
  return (
    <Animated.View
      style={[
        styles.panel,
        { top: previewTop, bottom: Math.max(spacing.s, insets.bottom) },
        { opacity: fadesAway && isClosing ? 0 : 1, transitionProperty: 'opacity', transitionDuration: 200 },
      ]}
    >
      <View style={{ flexShrink: 1, height: Math.min(0.345 * height, 320) - 40 }} />
      <View style={[styles.sides, { paddingHorizontal: calculateStyleSideInset(width, height) }]}>
        <Animated.View entering={FadeIn.duration(150)} exiting={FadeOut.duration(100)} style={spaced}>
          <IconButton
            {...button}
            label="Color"
            icon="droplet"
            iconSize={20}
            color={colors.background}
            isSelected={!showsFonts}
            onPress={() => onFontModeChange(false)}
          />
          {hasFonts && (
            <Animated.View entering={FadeIn.duration(150).delay(50)}>
              <IconButton
                {...button}
                label="Font"
                icon="type"
                iconSize={Math.round(0.45 * size)}
                color="#FFFFFF"
                isSelected={showsFonts}
                onPress={() => {
                  // A second press on the font button leads back to the colours.
                  onFontModeChange(!showsFonts)
                  // The button that hides the labels leaves together with the wallpapers. Labels
                  // left open would stay on the remaining two buttons with nothing there to close
                  // them.
                  setShowsLabels(false)
                }}
              />
            </Animated.View>
          )}
        </Animated.View>
        {!showsFonts && (
          <Animated.View
            entering={SlideInRight.springify().damping(18).stiffness(120).mass(0.8)}
            exiting={SlideOutRight.duration(300)}
            style={spaced}
          >
            {choices.map(choice => (
              <WallpaperButton
                key={choice.label}
                {...button}
                label={choice.label}
                wallpaper={{ colors, wallpaperType: choice.type, gradientStyle: choice.gradientStyle }}
                isSelected={
                  choice.type === wallpaperType &&
                  (!choice.gradientStyle || choice.gradientStyle === design.gradientStyle)
                }
                isDisabled={getEffectiveWallpaperType(templateId, choice.type) !== choice.type}
                onPress={() => pickWallpaper(choice)}
              />
            ))}
            <Animated.View entering={FadeIn.duration(100).delay(250)}>
              <DropdownButton isOpen={showsLabels} onPress={() => setShowsLabels(!showsLabels)} size={size} />
            </Animated.View>
          </Animated.View>
        )}
      </View>
      <View style={styles.space} />
      <Animated.View exiting={FadeOutDown.duration(200)}>
        <Animated.View
          // Another wallpaper begins at the start of its rows.
          key={showsFonts ? 'fonts' : wallpaperType}
          entering={(showsFonts ? FadeInUp : FadeInDown).duration(150)}
        >
          {showsFonts ? (
            <PageLook colors={colors}>
              <FontSchemeSlider
                selected={design.fontPairing}
                onSelect={id => change(pickFontPairing(id))}
                width={Math.round(74 * scale)}
                height={size}
              />
            </PageLook>
          ) : (
            <ColorSchemeSlider
              rows={arrangeSwatches(design, { avatarUrl, avatarPalettes, themeId: user?.theme_id })}
              page={page}
              isSelected={swatch => isMarked(swatch, design)}
              onSelect={pickSwatch}
              size={size}
            />
          )}
        </Animated.View>
      </Animated.View>
    </Animated.View>
  )
}

/** The schemes of a new photo take the place of the old ones once they are there. */
function useAvatarPalettes(avatarUrl: string | null): SwatchScheme[] {
  // Without a photo the query doesn't run. `select` gets a function that stays the same between
  // renders, so the palettes are built again when the colours change and not on each render. While
  // the colours load for the first time, or if that fails, `data` falls back to an empty list.
  const { data = [] } = useQuery({
    ...imageColorsQuery(avatarUrl ?? ''),
    enabled: avatarUrl !== null,
    select: buildAvatarPalettes,
    placeholderData: keepPreviousData,
  })
  // After her photo is removed, `keepPreviousData` would still hand out the schemes of the old
  // one, so they are dropped here.
  return avatarUrl ? data : []
}

/** In a browser, what is inside can't show how it leaves, because it goes together with the panel. */
const fadesAway = Platform.OS === 'web'

/**
 * The panel covers the page, so `panel` and `sides` take no touches themselves and `space` takes
 * none at all. Between the controls, touches reach what lies below.
 */
const styles = StyleSheet.create({
  panel: { position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none' },
  sides: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    marginBottom: spacing.s,
    pointerEvents: 'box-none',
  },
  space: { flexGrow: 1, pointerEvents: 'none' },
})
