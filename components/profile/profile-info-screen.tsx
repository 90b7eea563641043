/*
 * Edits her name, bio and job title as one form, though they come from two reads. Once both have
 * arrived they are merged into the stored values, which `useSettings` turns into editable ones;
 * until then a waiting view stands in.
 */
import { StyleSheet } from 'react-native'
import { changeProfileInfo, jobTitleQuery } from '@/hooks/data/page'
import { userQuery, useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { TextField } from '../ui/fields/text-field'
import { SettingsPage, SettingsWait } from '../ui/forms/settings-page'

/** What stands at the top of her page. */
export function ProfileInfoScreen() {
  const userId = useUserId()
  const user = useRecent(userQuery(userId))
  const jobTitle = useRecent(jobTitleQuery(userId))
  // Null counts as read, undefined doesn't. If the form began before both reads were in, it would
  // show empty fields as if they were what is stored.
  const isRead = user.data !== undefined && jobTitle.data !== undefined
  // A job title of null falls back to the one on the user, but an empty string doesn't, because
  // `??` passes over only null and undefined.
  const stored = {
    full_name: user.data?.full_name ?? '',
    bio: user.data?.bio ?? '',
    job_title: jobTitle.data ?? user.data?.job_title ?? '',
  }
  const { values, change, ...settings } = useSettings(isRead ? stored : undefined, {
    save: changes => changeProfileInfo(userId, changes),
    failure: 'Failed to save profile changes',
  })
  // Gets both reads, as either can be the one that is late or has failed.
  if (!values) return <SettingsWait reads={[user, jobTitle]} failure="Failed to load profile data" />

  return (
    <SettingsPage title="Basic Info" settings={settings}>
      <TextField
        label="Full Name"
        placeholder="Enter your full name"
        autoCapitalize="words"
        autoComplete="name"
        value={values.full_name}
        onChangeText={full_name => change({ full_name })}
      />
      <TextField
        label="Bio"
        placeholder="Tell us about yourself"
        multiline
        style={styles.bio}
        value={values.bio}
        onChangeText={bio => change({ bio })}
      />
      <TextField
        label="Job Title"
        placeholder="e.g. Licensed Esthetician"
        autoCapitalize="words"
        value={values.job_title}
        onChangeText={job_title => change({ job_title })}
      />
    </SettingsPage>
  )
}

/** With its border, the box is 80 points high. */
const styles = StyleSheet.create({ bio: { minHeight: 78 } })
