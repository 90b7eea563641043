/*
 * Lays out the avatar beside her name, username and email, purely from its props: the parent
 * supplies the texts and uses an empty string for a missing one.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { AvatarImagePicker } from '../ui/fields/avatar-image-picker'
import { ThemedText } from '../ui/text/themed-text'

/**
 * An empty fullName shows as "User", though the avatar still gets the empty name. An empty
 * username drops its line.
 */
type Props = { fullName: string; username: string; email: string }

/** Whose account this is. */
export function ProfileHeaderSettings({ fullName, username, email }: Props) {
  return (
    <View style={styles.row}>
      <AvatarImagePicker fullName={fullName} size={56} />
      <View style={styles.words}>
        <ThemedText numberOfLines={2} style={styles.name}>
          {fullName || 'User'}
        </ThemedText>
        {username && (
          <ThemedText numberOfLines={1} type="hint">
            @{username}
          </ThemedText>
        )}
        <ThemedText numberOfLines={1} type="hint">
          {email}
        </ThemedText>
      </View>
    </View>
  )
}

/**
 * The flex on words confines the texts to the width beside the 56-wide avatar, so long ones wrap
 * or get cut.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, paddingVertical: spacing.m },
  words: { flex: 1, gap: 2 },
  name: { fontSize: 17, lineHeight: 22, fontWeight: '600', color: Colors.textPrimary },
})
