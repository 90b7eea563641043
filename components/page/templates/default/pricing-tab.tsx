import { ScrollView } from 'react-native'
import { PageText } from '../../look/page-text'
import type { TemplateProps } from '../template-props'
import { useDefaultTemplateLayout } from './use-default-template-layout'

export function PricingTab({ services }: TemplateProps) {
  const { contentPaddingHorizontal, contentPaddingBottom } = useDefaultTemplateLayout()
  return (
    <ScrollView
      contentContainerStyle={{
        paddingHorizontal: contentPaddingHorizontal,
        paddingBottom: contentPaddingBottom,
      }}
    >
      {services.map(({ service_id, name }) => (
        <PageText key={service_id}>{name}</PageText>
      ))}
    </ScrollView>
  )
}
