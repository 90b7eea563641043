/*
 * Shows rows and cards with switches, tooltips and the footers that save a form. Two states drive
 * the upper part: one stands for a master switch, the other for the settings that depend on it.
 * Some cards are disabled for good and get no state at all. The footers share a small wrapper that
 * fills in the save handler.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { Colors } from '@/constants/colors'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { Switch } from '../ui/fields/switch'
import { SaveFooter } from '../ui/forms/save-footer'
import { SettingCard } from '../ui/forms/setting-card'
import { ListRow } from '../ui/lists/list-row'
import { ThemedText } from '../ui/text/themed-text'

export function SettingParts() {
  // Both switches in the rows show this value, so turning one turns the other. The cards get it
  // reversed: master true means isMasterDisabled false. Turning it off doesn't touch the
  // reminders, so their value is still there when it is turned on again.
  const [master, setMaster] = useState(true)
  // Shared by the cards for reminders and confirmations, so the one with a switch icon row and the
  // one with a checkbox can be compared in the same state.
  const [reminders, setReminders] = useState(true)
  return (
    <>
      <View>
        <ListRow
          title="Text messages"
          subtitle="All messages to your clients"
          left="message-circle"
          right={<Switch label="Text messages" value={master} onChange={setMaster} />}
        />
        <ListRow
          title="Cancellation protection"
          right={<Switch isSolid label="Cancellation protection" value={master} onChange={setMaster} />}
        />
        <SettingCard
          title="Reminders"
          description="A day before the appointment"
          icon="bell"
          isEnabled={reminders}
          isMasterDisabled={!master}
          onToggle={setReminders}
        />
        <SettingCard
          title="Confirmations"
          description="When you accept a request"
          showCheckbox
          isEnabled={reminders}
          isMasterDisabled={!master}
          onToggle={setReminders}
        />
        <SettingCard
          title="Tips in the app"
          description="Clients tip when they pay by card"
          showCheckbox
          isDisabled
          warningText="Set up card payments first"
          onWarningPress={() => showToast('Opens the set-up')}
        />
        <SettingCard
          title="Not possible yet"
          description="Greyed, and its switch rests"
          icon="gift"
          isDisabled
        />
      </View>
      <View style={styles.explained}>
        <ThemedText type="defaultSemiBold">Explained</ThemedText>
        <InfoTooltip text="Clients can book up to 3 months in advance." />
        <View style={styles.gap} />
        <InfoTooltip
          text="At the edge of the screen it opens on the other side."
          iconSize={16}
          maxWidth={200}
        />
      </View>
      <Footer onCancel={() => showToast('Back')} />
      <Footer onCancel={() => showToast('Back')} disabled saveText="Next" />
      <Footer loading />
    </>
  )
}

/**
 * The props are spread after onSave, so a caller could replace the handler. Their type is taken
 * from SaveFooter itself and made partial, so that each example names only what it shows: the
 * loading footer, for one, passes no onCancel.
 */
const Footer = (props: Partial<Parameters<typeof SaveFooter>[0]>) => (
  <View style={styles.screen}>
    <SaveFooter onSave={() => showToast('Saved')} {...props} />
  </View>
)

/**
 * The empty view with flex 1 takes up the free width of the row and so pushes the second tooltip
 * to the right edge, where its text has no room on that side.
 */
const styles = StyleSheet.create({
  explained: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  gap: { flex: 1 },
  screen: { backgroundColor: Colors.primaryLight },
})
