/*
 * Draws a circle with a client's initials, or with a person icon when the name yields none.
 * Everything inside is a share of `size`, and the letters ignore the phone's font scale, so they
 * keep fitting the circle.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { getInitials } from '@/utils/names'
import { ThemedText } from '../text/themed-text'

type Props = { name: string; size?: number; mostLetters?: number; isGrey?: boolean }

/** A client's initials. Screen readers skip them, since the name stands beside them. */
export function ClientAvatar({ name, size = 44, mostLetters = 2, isGrey = false }: Props) {
  const initials = getInitials(name, mostLetters)
  // Three letters or more need a smaller font to fit. At a size of 44, two letters get 15.84
  // points and three get 13.2.
  const fontSize = size * (initials.length > 2 ? 0.3 : 0.36)
  return (
    <View
      aria-hidden
      style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, isGrey && styles.grey]}
    >
      {initials ? (
        <ThemedText
          allowFontScaling={false}
          color={isGrey ? 'textPrimary' : 'primaryDark'}
          weight={isGrey ? '700' : '600'}
          style={{ fontSize, lineHeight: fontSize * 1.3 }}
        >
          {initials}
        </ThemedText>
      ) : (
        <Feather name="user" size={size * 0.45} color={Colors.primaryDark} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.primaryLight },
  grey: { backgroundColor: Colors.backgroundSecondary },
})
