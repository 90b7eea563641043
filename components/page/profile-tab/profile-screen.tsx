import { useFirstDesign, useProfileData, useTemplateSettings } from '@/hooks/data/page'
import { useSupabase, useUserId } from '@/hooks/data/user'
import { LoadFailed } from '../../ui/states/load-failed'
import { Loading } from '../../ui/states/loading'
import { TemplatePreviewComponent } from '../templates/template-preview'
import { buildTemplateProps } from '../templates/template-props'

/** The profile tab: her page as her clients see it. */
export function ProfileScreen() {
  const userId = useUserId()
  const { setAvatarUrl } = useSupabase()
  useFirstDesign(userId)
  const design = useTemplateSettings(userId)
  const { profileData, unread } = useProfileData(userId)

  if (!design.settingsReady) {
    return design.error ? <LoadFailed error={design.error} onRetry={design.refetch} /> : <Loading />
  }
  const { templateSettings } = design
  const { templateId } = templateSettings
  const props = buildTemplateProps({
    templateId,
    userId,
    serviceText: 'Beauty',
    profileData,
    unread,
    templateSettings,
    onAvatarUpdate: setAvatarUrl,
  })
  return <TemplatePreviewComponent templateKey={templateId} {...props} />
}
