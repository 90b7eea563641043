import { StyleSheet } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import { Pressable } from '@/components/ui/buttons/pressable'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { LinksEmptyState } from '../../prompts/section-prompts'
import type { TemplateProps } from '../template-props'
import { SectionScroll } from './cards'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/** Her links to products. Those to her profiles elsewhere stand at the top of the page. */
export function LinksTab({ links }: TemplateProps) {
  const layout = useDefaultTemplateLayout()
  const { accent } = usePageLook().colors
  const products = links.filter(({ section }) => section === 'product')
  return (
    <SectionScroll style={{ gap: layout.cardMarginBottom, paddingTop: 4 }}>
      {products.length === 0 && <LinksEmptyState />}
      {products.map(({ id, name, url }) => (
        <Pressable
          key={id}
          role="link"
          label={name || url || 'Link'}
          onPress={() => openTypedLink(url)}
          style={[
            styles.link,
            {
              minHeight: layout.linkHeight,
              paddingHorizontal: layout.linkPaddingHorizontal,
              borderRadius: layout.cardRadius,
              backgroundColor: accent,
            },
          ]}
        >
          <PageText type="cardTitle" color="secondary" allowFontScaling={false} style={styles.name}>
            {name || url}
          </PageText>
        </Pressable>
      ))}
    </SectionScroll>
  )
}

const styles = StyleSheet.create({
  link: { justifyContent: 'center', paddingVertical: 8 },
  name: { textAlign: 'center' },
})
