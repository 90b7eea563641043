/*
 * Lets her choose between an individual and a business account. The choice lives in the parent: a
 * tap reports the type through setAccountType, and the new accountType prop then marks the card.
 * Next and back carry no value, since the parent already has it.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { Pressable } from '../../ui/buttons/pressable'
import { FormHeading } from '../../ui/forms/form-heading'
import { FormScreen } from '../../ui/forms/form-screen'
import { SaveFooter } from '../../ui/forms/save-footer'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * These values are passed on as they are; the card for company is titled "Business".
 */
type AccountType = 'individual' | 'company'

type Props = {
  accountType: AccountType
  setAccountType(type: AccountType): void
  onNext(): void
  onBack(): void
}

/**
 * The const assertion keeps each type and icon as a literal. With plain strings, setAccountType
 * and the icon's name would no longer type-check.
 */
const options = [
  {
    type: 'individual',
    icon: 'user',
    title: 'Individual',
    text: "You're a sole proprietor or independent contractor",
  },
  { type: 'company', icon: 'briefcase', title: 'Business', text: 'You have a registered business entity' },
] as const

/**
 * One card is always checked because accountType can't be empty, so Next needs no disabled state.
 */
export const AccountTypeStep = ({ accountType, setAccountType, onNext, onBack }: Props) => (
  <FormScreen footer={<SaveFooter saveText="Next" onSave={onNext} onCancel={onBack} />}>
    <FormHeading icon="briefcase" title="Account Type" subtitle="Tell us how you operate your business" />
    <View role="radiogroup" aria-label="Account Type" style={styles.options}>
      {options.map(({ type, icon, title, text }) => (
        <Pressable
          key={type}
          role="radio"
          label={`${title}, ${text}`}
          checked={type === accountType}
          haptic
          onPress={() => setAccountType(type)}
          style={[styles.card, type === accountType && styles.chosen]}
        >
          <Feather name={icon} size={24} color={Colors.primary} />
          <View style={styles.texts}>
            <ThemedText type="defaultSemiBold">{title}</ThemedText>
            <ThemedText type="hint">{text}</ThemedText>
          </View>
        </Pressable>
      ))}
    </View>
  </FormScreen>
)

/**
 * Every card has the same border width, so choosing one changes colours without moving the layout.
 * The 0A is an alpha of 10 in 255, about 4%.
 */
const styles = StyleSheet.create({
  options: { gap: spacing.m },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.l,
    padding: spacing.l,
    borderWidth: 1.5,
    borderColor: Colors.borderLight,
    borderRadius: radius.l,
  },
  chosen: { borderColor: Colors.primary, backgroundColor: `${Colors.primary}0A` },
  texts: { flex: 1, gap: 2 },
})
