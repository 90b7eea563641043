/*
 * Shows the avatar components next to each other as samples, with different sizes, a higher limit
 * of letters, the grey variant and a picture without an address.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { AvatarImagePicker, ProfilePicture } from '../ui/fields/avatar-image-picker'
import { ClientAvatar } from '../ui/surfaces/client-avatar'

/**
 * Three words, enough for the sample that allows three letters.
 */
const name = 'Ana María Delgado'

export const AvatarParts = () => (
  <>
    <View style={styles.row}>
      <ClientAvatar name={name} />
      <ClientAvatar name={name} size={60} mostLetters={3} />
      <ClientAvatar name={name} isGrey />
      <ClientAvatar name="" />
    </View>
    <View style={styles.row}>
      <AvatarImagePicker fullName={name} />
      <ProfilePicture fullName={name} avatarUrl={null} size={60} />
    </View>
  </>
)

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: spacing.l } })
