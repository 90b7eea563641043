import { useHeaderHeight } from 'expo-router/react-navigation'
import type { PropsWithChildren } from 'react'
import { buildStackHeaderOptions } from '../headers/stack-header'
import { Stack } from '../screens/stack'
import { LoadFailed } from '../states/load-failed'
import { LoadingRows } from '../states/loading-rows'
import { FormScreen } from './form-screen'

type Props = PropsWithChildren<{
  title: string
  /** What `useSettings` returns. */
  settings: { hasChanges: boolean; isSaving: boolean; save(): Promise<void> }
  /** Her changes can't be saved as they are. */
  saveDisabled?: boolean
  backFallbackPath?: string
}>

/** A settings screen whose data has loaded. "Save" is in the header. */
export function SettingsPage({ title, settings, saveDisabled, backFallbackPath, children }: Props) {
  const { hasChanges, isSaving, save } = settings
  return (
    <>
      <Stack.Screen
        options={buildStackHeaderOptions({
          title,
          backFallbackPath,
          showSaveButton: true,
          onSave: save,
          saveDisabled: !hasChanges || isSaving || saveDisabled,
        })}
      />
      <FormScreen top={useHeaderHeight()} isResting={isSaving}>
        {children}
      </FormScreen>
    </>
  )
}

type Read = { data: unknown; error: Error | null; refetch(): Promise<unknown> }

type WaitProps = {
  /** Each is what `useRecent` returns. */
  reads: Read[]
  /** The title she sees if one of them has failed. */
  failure: string
}

/** Takes the place of a settings screen until its data has loaded. */
export const SettingsWait = (wait: WaitProps) => (
  <FormScreen top={useHeaderHeight()}>
    <ReadsWait {...wait} />
  </FormScreen>
)

export function ReadsWait({ reads, failure }: WaitProps) {
  const failed = reads.filter(({ data, error }) => data === undefined && error)
  const retry = () => Promise.all(failed.map(({ refetch }) => refetch()))
  if (failed.length === 0) return <LoadingRows />
  return <LoadFailed title={failure} error={failed[0]?.error} onRetry={retry} />
}
