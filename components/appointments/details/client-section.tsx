/*
 * Shows who the client is and offers the ways to call, text or email them, along with a menu to
 * report or block them. The component keeps no state: whether the client is blocked or flagged
 * comes from the parent, and presses go back to it through the optional functions. Calls, texts
 * and mails are handed straight to the phone's own apps. The menu is gathered before drawing, so
 * that its shield can be left out when there is nothing in it.
 */
import { StyleSheet, View } from 'react-native'
import { openMail, openMessages, openPhone } from '@/actions/phone-apps'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { noPhone, unknownClient } from '@/services/appointments/appointments'
import { formatWithCountry } from '@/utils/phone'
import { BlockedBadge } from '../../clients/blocked-badge'
import type { FeatherName } from '../../ui/buttons/button'
import { PlusButton } from '../../ui/buttons/plus-button'
import { PopupMenu, type PopupMenuItem } from '../../ui/layers/popup-menu'
import { ClientAvatar } from '../../ui/surfaces/client-avatar'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'

type Props = {
  /**
   * Asks for just the fields it draws, so that a parent can pass any object that has a client with
   * these. Name and phone may be null.
   */
  appointment: { client: { full_name: string | null; phone: string | null; email?: string | null } }
  onShowClientDetails?(): unknown
  onBlockClient?(): unknown
  /**
   * Changes the badge and the wording of the block entry. It has no effect on the ways to reach
   * the client.
   */
  isClientBlocked?: boolean
  onReportClient?(): unknown
  /** True once she has reported the client from here. */
  isClientFlagged?: boolean
}

/** The client, with the ways to reach them. Each optional function adds its button or menu entry. */
export function ClientSection({
  appointment: { client },
  onShowClientDetails,
  onBlockClient,
  isClientBlocked = false,
  onReportClient,
  isClientFlagged = false,
}: Props) {
  const { full_name: name, email } = client
  const phone = client.phone ?? noPhone
  // A phone text without a single digit can't be dialled, so Call and Send text are then disabled
  // but stay in their places. Send email, by contrast, appears only when there is an address.
  const canCall = /\d/.test(phone)
  // Filled in the order in which the entries appear: report first, then block.
  const menu: PopupMenuItem[] = []
  if (onReportClient) {
    // Once reported, the entry stays as a disabled "Client flagged", which tells her that the
    // report was made and keeps her from sending it again.
    menu.push({
      icon: 'flag',
      label: isClientFlagged ? 'Client flagged' : 'Report client',
      disabled: isClientFlagged,
      onPress: onReportClient,
    })
  }
  if (onBlockClient) {
    // Text and icon share one colour: that of success for unblocking, that of an error for
    // blocking.
    const color = isClientBlocked ? Colors.success : Colors.error
    menu.push({
      icon: isClientBlocked ? 'user-check' : 'user-x',
      label: isClientBlocked ? 'Unblock client' : 'Block client',
      textColor: color,
      iconColor: color,
      onPress: onBlockClient,
    })
  }
  // A missing or blank name gives the avatar a question mark, and so does the placeholder name,
  // whose own initials would mean nothing.
  return (
    <TitledCard>
      <View style={styles.person}>
        <ClientAvatar name={name === unknownClient ? '?' : name?.trim() || '?'} size={78} isGrey />
        <ThemedText role="heading" type="heading" style={styles.name}>
          {name || unknownClient}
        </ThemedText>
        {isClientBlocked && <BlockedBadge />}
        <ThemedText selectable type="hint">
          {formatWithCountry(phone)}
        </ThemedText>
        <View style={styles.buttons}>
          <RoundButton label="Call" icon="phone" disabled={!canCall} onPress={() => openPhone(phone)} />
          <RoundButton
            label="Send text"
            icon="message-circle"
            disabled={!canCall}
            onPress={() => openMessages(phone)}
          />
          {email && <RoundButton label="Send email" icon="mail" onPress={() => openMail(email)} />}
          {onShowClientDetails && (
            <RoundButton label="Client details" icon="user" onPress={onShowClientDetails} />
          )}
        </View>
      </View>
      {menu.length > 0 && (
        <View style={styles.menu}>
          <PopupMenu
            label="Report or block"
            items={menu}
            iconName="shield"
            iconSize={18}
            triggerStyle={styles.shield}
            position="bottom"
            alignment="right"
            customY={6}
            isCard
          />
        </View>
      )}
    </TitledCard>
  )
}

type RoundProps = { label: string; icon: FeatherName; disabled?: boolean; onPress(): unknown }

/**
 * `press` carries the label, the disabled state and the handler on to the button unchanged. Half
 * of the touch size as radius makes it a circle.
 */
const RoundButton = ({ icon, ...press }: RoundProps) => (
  <PlusButton
    {...press}
    iconName={icon}
    iconSize={20}
    color={Colors.primaryDark}
    containerSize={touchSize}
    radius={touchSize / 2}
    glass={false}
    style={styles.button}
  />
)

/**
 * The menu is placed absolutely in the card's corner, so that it takes no room from the centred
 * column. The shield is a circle too: 34 wide with a radius of 17.
 */
const styles = StyleSheet.create({
  person: { alignItems: 'center', gap: spacing.s, paddingVertical: 6 },
  name: { textAlign: 'center' },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: spacing.m, marginTop: spacing.xs },
  button: { backgroundColor: Colors.primaryLight },
  menu: { position: 'absolute', top: 14, right: 14 },
  shield: {
    width: 34,
    height: 34,
    padding: 0,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.backgroundSecondary,
  },
})
