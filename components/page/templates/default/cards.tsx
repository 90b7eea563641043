import type { PropsWithChildren } from 'react'
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { useDefaultTemplateLayout } from './use-default-template-layout'

type CardProps = PropsWithChildren<{ style?: StyleProp<ViewStyle> }>

/** What a section shows, as far as it isn't a long list. */
export function SectionScroll({ style, children }: CardProps) {
  const { contentPaddingHorizontal, contentPaddingBottom } = useDefaultTemplateLayout()
  return (
    <ScrollView
      // In a low window the page around it scrolls as well.
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[
        { paddingHorizontal: contentPaddingHorizontal, paddingBottom: contentPaddingBottom },
        style,
      ]}
    >
      {children}
    </ScrollView>
  )
}

/** The title above a group of cards. */
export const GroupTitle = ({ style, children }: { style?: StyleProp<TextStyle>; children: string }) => (
  <PageText
    role="heading"
    type="sectionHeader"
    color="primaryForSectionHeader"
    allowFontScaling={false}
    style={[styles.title, style]}
  >
    {children}
  </PageText>
)

/** The ground of all that she offers and tells about herself. */
export function Card({ style, children }: CardProps) {
  const { cardPaddingVertical, cardPaddingHorizontal, cardRadius } = useDefaultTemplateLayout()
  const { accent } = usePageLook().colors
  return (
    <View
      style={[
        {
          paddingVertical: cardPaddingVertical,
          paddingHorizontal: cardPaddingHorizontal,
          borderRadius: cardRadius,
          backgroundColor: accent,
        },
        style,
      ]}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ title: { marginBottom: 8 } })
