import type { PropsWithChildren } from 'react'
import { type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native'
import { pickReadable } from '@/utils/page/overlay'
import { PageLook, usePageLook } from '../../look/page-look'
import type { TemplateProps } from '../template-props'

/** The first section continues the card with her name. */
export type SectionProps = TemplateProps & { isFirstSection: boolean }

/** All blocks of the page are equally wide. An even number of points keeps the edges of neighbours in line. */
export const useBlockWidth = () => Math.min(2 * Math.round(0.445 * useWindowDimensions().width), 720)

type Props = PropsWithChildren<{
  /** What its words stand on. The wallpaper counts as "background". */
  ground: 'accent' | 'background' | 'primary' | 'wallpaperSecondary'
  /** The wallpaper shows through. */
  isWindow?: boolean
  style?: StyleProp<ViewStyle>
}>

/** A part of the page. Where one of her two colours for words can't be read on its ground, the other one is used. */
export function Block({ ground, isWindow = false, style, children }: Props) {
  const width = useBlockWidth()
  const { colors } = usePageLook()
  const { [ground]: backgroundColor, primary, secondary } = colors
  return (
    <PageLook
      colors={{
        ...colors,
        primary: pickReadable(backgroundColor, primary, secondary),
        secondary: pickReadable(backgroundColor, secondary, primary),
      }}
    >
      <View style={[{ width, alignSelf: 'center' }, !isWindow && { backgroundColor }, style]}>
        {children}
      </View>
    </PageLook>
  )
}
