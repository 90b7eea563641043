import { Image } from 'expo-image'
import { StyleSheet, View } from 'react-native'
import { Blur, BlurBackdrop } from '../../ui/surfaces/blur'

type Props = { avatarUrl: string | null; color: string }

/** Lies behind the page while a tab is open: her blurred photo, or a darker shade of the page's colour. */
export const EditModeBackground = ({ avatarUrl, color }: Props) => (
  <View style={[styles.fill, { backgroundColor: color }]}>
    {avatarUrl ? (
      <BlurBackdrop backdrop={<Image source={avatarUrl} contentFit="cover" style={styles.fill} />}>
        <Blur intensity={100} tint="dark" />
      </BlurBackdrop>
    ) : (
      // The names of the sections are white.
      <View style={[styles.fill, styles.shade]} />
    )}
  </View>
)

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
})
