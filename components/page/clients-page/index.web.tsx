/*
 * Loads a public page by the username in the route and shows it in the template that its settings
 * name, with a loading or failed state until there is data.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'
import { publicPageQuery } from '@/hooks/data/public-page'
import { queryClient } from '@/hooks/data/query-client'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { TemplatePreviewComponent } from '../templates/template-preview'
import { buildTemplateProps } from '../templates/template-props'

/** A professional's page as her clients see it, at the address that she shares with them. */
export function ClientsPage() {
  const { username } = useLocalSearchParams<{ username: string }>()
  const { data, error, refetch } = useQuery(publicPageQuery(username), queryClient)
  // Data is checked before the error, so a page that has loaded stays up if a later fetch fails.
  if (!data) {
    return (
      <View style={styles.page}>{error ? <LoadFailed error={error} onRetry={refetch} /> : <Loading />}</View>
    )
  }
  const { profileData, templateSettings } = data
  // The visitor is a client, hence isHers is false.
  const props = buildTemplateProps({
    templateId: templateSettings.templateId,
    isHers: false,
    profileData,
    templateSettings,
  })
  // React lifts the title into the document's head; without a full name it is the username.
  return (
    <>
      <title>{props.fullName || props.username}</title>
      <TemplatePreviewComponent templateKey={templateSettings.templateId} {...props} />
    </>
  )
}

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } })
