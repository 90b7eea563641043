import type { PropsWithChildren } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { usePageLook } from '../../look/page-look'
import { PageText } from '../../look/page-text'
import { useDefaultTemplateLayout } from './use-default-template-layout'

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
export function Card({ style, children }: PropsWithChildren<{ style?: StyleProp<ViewStyle> }>) {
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
