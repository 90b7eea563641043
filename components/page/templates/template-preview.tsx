/*
 * Picks the template for a key and draws it over the wallpaper, inside the look that gives its
 * parts their colours and fonts. The template is mounted at once but stays invisible until the
 * fonts are loaded.
 */
import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import type { TemplateId } from '@/constants/page/templates'
import { getEffectiveColors } from '@/utils/page/template-colors'
import { BlurBackdrop } from '../../ui/surfaces/blur'
import { useFontPairing } from '../look/fonts'
import { PageLook } from '../look/page-look'
import { WallpaperBackground } from '../look/wallpaper-background'
import { DefaultTemplate } from './default/default-template'
import { EditorialTemplate } from './editorial/editorial-template'
import { GlamTemplate } from './glam/glam-template'
import { MinimalistTemplate } from './minimalist/minimalist-template'
import type { TemplateRootProps } from './template-props'

/**
 * Two types at work: `satisfies` makes sure that no known template is forgotten, while the wider
 * Record admits that any string may be looked up and find nothing.
 */
const templates: Record<string, ComponentType<TemplateRootProps> | undefined> = {
  default: DefaultTemplate,
  glam: GlamTemplate,
  minimalist: MinimalistTemplate,
  editorial: EditorialTemplate,
} satisfies Record<TemplateId, ComponentType<TemplateRootProps>>

type Props = TemplateRootProps & { templateKey: string }

/** Her page in one of its templates. Only the wallpaper shows until the fonts are there. */
export function TemplatePreviewComponent({ templateKey, ...props }: Props) {
  const { fontsLoaded } = useFontPairing(props.fontPairing)
  // An unknown key such as "collage" gets the default template. The key on the element below
  // mounts the template afresh when she switches, so no state is carried over.
  const Template = templates[templateKey] ?? DefaultTemplate
  return (
    <PageLook colors={getEffectiveColors(templateKey, props.colors)} fontPairing={props.fontPairing}>
      <View style={styles.page}>
        <BlurBackdrop backdrop={<WallpaperBackground {...props} />}>
          <View aria-hidden={!fontsLoaded} style={[StyleSheet.absoluteFill, !fontsLoaded && styles.hidden]}>
            <Template key={templateKey} {...props} />
          </View>
        </BlurBackdrop>
      </View>
    </PageLook>
  )
}

/**
 * Opacity alone would leave the hidden template open to touches, hence `pointerEvents`.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  hidden: { opacity: 0, pointerEvents: 'none' },
})
