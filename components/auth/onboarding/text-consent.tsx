/*
 * Shows the consent box for text messages, with links to the two legal documents it mentions.
 * Whether it is ticked is held by the parent; a tap on the box or on the sentence merely reports
 * the opposite value. A tap on a link opens its page and leaves the tick alone, because the
 * innermost text with a press handler takes the touch.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { openLegalPage } from '@/actions/open-legal-page'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

type Props = { checked: boolean; onChange(checked: boolean): void }

export function TextConsent({ checked, onChange }: Props) {
  // Shared by the box and the sentence, so both always ask for the same change.
  const toggle = () => onChange(!checked)
  return (
    <View style={styles.row}>
      <Pressable
        role="checkbox"
        label="I agree to receive SMS messages about my appointments and accept the Terms of Use and Privacy Policy"
        checked={checked}
        haptic
        hitSlop={(touchSize - size) / 2}
        onPress={toggle}
        style={[styles.box, checked && styles.checked]}
      >
        {checked && <Feather name="check" size={16} color={Colors.textInverse} />}
      </Pressable>
      <ThemedText onPress={toggle} type="hint" style={styles.text}>
        I agree to receive SMS messages about my appointments and accept the{' '}
        <ThemedText
          role="link"
          onPress={() => openLegalPage('terms')}
          type="label"
          color="primaryDark"
          weight="500"
        >
          Terms of Use
        </ThemedText>{' '}
        and{' '}
        <ThemedText
          role="link"
          onPress={() => openLegalPage('privacy-policy')}
          type="label"
          color="primaryDark"
          weight="500"
        >
          Privacy Policy
        </ThemedText>
        .
      </ThemedText>
    </View>
  )
}

/**
 * Besides setting the drawn size of the box, this decides how far its touch area reaches beyond
 * it. Half the difference is added on each side: a touchSize of 44, for example, would give (44 -
 * 24) / 2 = 10. It must not exceed touchSize, or the result turns negative.
 */
const size = 24

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.m },
  box: {
    width: size,
    height: size,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: Colors.iconLight,
    borderRadius: 6,
  },
  checked: { borderColor: Colors.primary, backgroundColor: Colors.primary },
  text: { flex: 1 },
})
