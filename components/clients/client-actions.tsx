/*
 * Draws two rows of buttons for one client: round ones that open the phone's own apps, and a pair
 * to report or block. The client's record decides which of them work and whether the last one
 * blocks or unblocks. Reporting opens a dialog whose visibility is kept here, and that dialog can
 * block the client through the same hook as the button.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { openMail, openMessages, openPhone } from '@/actions/phone-apps'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import type { ClientRecord } from '@/services/clients/clients'
import { Button, type FeatherName } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { GlassCircle } from '../ui/surfaces/glass-container'
import { ReportClient } from './report-client'
import { useBlockClient } from './use-block-client'

type Props = {
  client: ClientRecord
  /** False while nobody knows yet whether the client is blocked. */
  isLoaded: boolean
}

/** Buttons to call, text, e-mail, report and block a client. */
export function ClientActions({ client, isLoaded }: Props) {
  const { client_id: id, phone_number: phone, email, blocked: isBlocked } = client
  // Trimmed once here, so that the block hook and the report dialog get the same name.
  const name = client.full_name.trim()
  const [isReporting, setReporting] = useState(false)
  // One instance serves both ways to block: the button calls `ask`, and the report dialog gets
  // `block`.
  const blocking = useBlockClient({ id, name, isBlocked })
  // A missing or empty number or address leaves `onPress` undefined, which turns that button off.
  // Report and Block also wait for `isLoaded`, because before that the label could offer the wrong
  // action; calling and writing needn't wait.
  return (
    <>
      <View style={styles.row}>
        <RoundButton label="Call" icon="phone" onPress={phone ? () => openPhone(phone) : undefined} />
        <RoundButton
          label="Send text"
          icon="message-circle"
          onPress={phone ? () => openMessages(phone) : undefined}
        />
        <RoundButton label="Send email" icon="mail" onPress={email ? () => openMail(email) : undefined} />
      </View>
      <View style={styles.row}>
        <Button
          kind="secondary"
          icon="flag"
          label="Report"
          disabled={!isLoaded}
          onPress={() => setReporting(true)}
          style={styles.pill}
        />
        <Button
          kind="secondary"
          icon={isBlocked ? 'user-check' : 'user-x'}
          label={isBlocked ? 'Unblock' : 'Block'}
          disabled={!isLoaded}
          busy={blocking.isPending}
          busyText="Updating..."
          onPress={blocking.ask}
          style={styles.pill}
        />
      </View>
      <ReportClient
        client={{ id, name, isBlocked }}
        visible={isReporting}
        onClose={() => setReporting(false)}
        onBlock={blocking.block}
      />
    </>
  )
}

type RoundProps = {
  label: string
  icon: FeatherName
  /** Left out when there is no number or address. */
  onPress?(): unknown
}

/**
 * The missing handler is the only sign that a button is unavailable: it both disables and dims it,
 * so the two can't disagree.
 */
const RoundButton = ({ label, icon, onPress }: RoundProps) => (
  <Pressable
    label={label}
    disabled={!onPress}
    onPress={() => onPress?.()}
    style={!onPress && styles.disabled}
  >
    <GlassCircle size={56}>
      <Feather name={icon} size={22} color={Colors.primaryDark} />
    </GlassCircle>
  </Pressable>
)

/**
 * Half the minimum height as radius gives the pills fully round ends. If a pill grows taller, its
 * corners stay at that radius.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: spacing.l },
  pill: { minHeight: touchSize, paddingVertical: spacing.s, borderRadius: touchSize / 2 },
  disabled: { opacity: 0.5 },
})
