import { ScrollView } from 'react-native'
import { PageText } from '../../look/page-text'
import type { TemplateProps } from '../template-props'
import { useDefaultTemplateLayout } from './use-default-template-layout'

export function AboutTab({ bio }: TemplateProps) {
  const { contentPaddingHorizontal, contentPaddingBottom } = useDefaultTemplateLayout()
  return (
    <ScrollView
      contentContainerStyle={{
        paddingHorizontal: contentPaddingHorizontal,
        paddingBottom: contentPaddingBottom,
      }}
    >
      <PageText>{bio}</PageText>
    </ScrollView>
  )
}
