import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import { useFontPairing } from '../look/fonts'
import { PageLook } from '../look/page-look'
import { WallpaperBackground } from '../look/wallpaper-background'
import { DefaultTemplate } from './default/default-template'
import type { TemplateRootProps } from './template-props'

const templates = new Map<string, ComponentType<TemplateRootProps>>([['default', DefaultTemplate]])

export const getTemplateComponentById = (id: string) => templates.get(id) ?? DefaultTemplate

type Props = TemplateRootProps & { templateKey: string }

/** Her page in one of its templates. Only the wallpaper shows until the fonts are there. */
export function TemplatePreviewComponent({ templateKey, ...props }: Props) {
  const { fontsLoaded } = useFontPairing(props.fontPairing)
  const Template = getTemplateComponentById(templateKey)
  return (
    <PageLook colors={props.colors} fontPairing={props.fontPairing}>
      <View style={styles.page}>
        <WallpaperBackground {...props} />
        <View aria-hidden={!fontsLoaded} style={[styles.page, !fontsLoaded && styles.hidden]}>
          <Template key={templateKey} {...props} />
        </View>
      </View>
    </PageLook>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  hidden: { opacity: 0, pointerEvents: 'none' },
})
