/*
 * Lays out a payment step as a centred block of news, with the caller's controls, passed as
 * children, underneath. The news block grows, so on a tall sheet it takes up the spare height and
 * the controls end up at the bottom. The icon disc is a separate piece that callers can hand in as
 * the picture.
 */
import Feather from '@expo/vector-icons/Feather'
import MaterialIcons from '@expo/vector-icons/MaterialIcons'
import type { PropsWithChildren, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { SpokenText } from '../ui/text/spoken-text'
import { ThemedText } from '../ui/text/themed-text'

type Props = PropsWithChildren<{ title: string; text: string; picture?: ReactNode }>

/** One step of a payment by phone: what is going on, and below that what she can do. */
export function StepView({ title, text, picture, children }: Props) {
  const { bottom } = useSafeAreaInsets()
  // The bottom padding is the larger of the inset and 16, plus another 16: an inset of 34 gives
  // 50, and an inset of 0 still gives 32.
  return (
    <View style={[styles.content, { paddingBottom: Math.max(bottom, 16) + 16 }]}>
      <View style={styles.news}>
        {picture}
        <ThemedText role="heading" type="subtitle" style={styles.title}>
          {title}
        </ThemedText>
        <SpokenText aria-live="polite" type="paragraph" style={styles.text}>
          {text}
        </SpokenText>
      </View>
      {children}
    </View>
  )
}

/** A white icon on a coloured disc. */
export const StepIcon = ({ icon, color }: { icon: FeatherName | 'contactless'; color: string }) => (
  <View style={[styles.disc, { backgroundColor: color }]}>
    {icon === 'contactless' ? (
      <MaterialIcons name={icon} size={48} color={Colors.textInverse} />
    ) : (
      <Feather name={icon} size={36} color={Colors.textInverse} />
    )}
  </View>
)

const styles = StyleSheet.create({
  content: { flexGrow: 1, gap: spacing.l, paddingHorizontal: spacing.xl, paddingTop: spacing.xl },
  news: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.m },
  title: { textAlign: 'center' },
  text: { textAlign: 'center' },
  disc: { width: 72, height: 72, borderRadius: 36, alignItems: 'center', justifyContent: 'center' },
})
