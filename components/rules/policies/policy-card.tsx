/*
 * Draws a bordered card in which a policy's text is edited, with a badge that says whether the
 * policy is on. It holds no state of its own: the text comes in as a prop and each edit goes
 * straight out through onChangeText, so the parent has to pass the new text back. Controls for the
 * policy's terms come in as children and sit under a dividing line.
 */
import { type PropsWithChildren, useId } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { InfoTooltip } from '../../ui/fields/info-tooltip'
import { Input } from '../../ui/fields/input'
import { SpokenText } from '../../ui/text/spoken-text'
import { ThemedText } from '../../ui/text/themed-text'
import { CornerBadge } from '../corner-badge'

/**
 * isEnabled picks the badge and nothing else, so the text can be edited while the policy is off.
 * The card doesn't check for itself whether the text is missing; the parent works that out and
 * sets lacksText, which turns on the invalid mark, the tinted box and the alert together.
 */
type Props = PropsWithChildren<{
  title: string
  tooltip?: string
  isEnabled: boolean
  placeholder: string
  text: string
  onChangeText(text: string): void
  /** This policy can cost clients money, so it needs a text that explains it. */
  lacksText?: boolean
}>

/** One policy: the text her clients read, and what it costs them. */
export function PolicyCard({
  title,
  tooltip,
  isEnabled,
  placeholder,
  text,
  onChangeText,
  lacksText = false,
  children,
}: Props) {
  // Ties the field to the visible heading for screen readers. useId gives each card its own id, so
  // several cards on one screen don't point at each other's headings.
  const titleId = useId()
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <ThemedText id={titleId} role="heading" weight="700" style={styles.title}>
          {title}
        </ThemedText>
        {tooltip && <InfoTooltip text={tooltip} iconSize={16} />}
        {isEnabled ? (
          <CornerBadge icon="check-circle" text="Enabled" color="success" />
        ) : (
          <CornerBadge icon="slash" text="Disabled" />
        )}
      </View>
      <ThemedText type="small">This will be visible on your profile under About.</ThemedText>
      <Input
        label={title}
        aria-labelledby={titleId}
        placeholder={placeholder}
        multiline
        invalid={lacksText}
        value={text}
        onChangeText={onChangeText}
        boxStyle={lacksText && styles.lacking}
        style={styles.input}
      />
      {lacksText && (
        <SpokenText role="alert" type="small" color="error">
          Please add a policy description.
        </SpokenText>
      )}
      {children && <View style={styles.terms}>{children}</View>}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: spacing.s,
    padding: spacing.l,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.l,
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  title: { flexShrink: 1 },
  lacking: { backgroundColor: Colors.errorLight },
  input: { height: 100 },
  terms: {
    gap: spacing.m,
    marginTop: spacing.s,
    paddingTop: spacing.l,
    borderTopWidth: 1,
    borderColor: Colors.borderLight,
  },
})
