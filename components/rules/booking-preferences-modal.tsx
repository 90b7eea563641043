import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { ReadsWait } from '../ui/forms/settings-page'
import { CustomModal } from '../ui/layers/custom-modal'
import { BookingSettings } from './booking-settings'
import { useBookingRules } from './use-booking-rules'

type Props = {
  visible: boolean
  onClose(): void
  /** How many requests are still waiting for her answer. */
  pendingCount: number
}

/** Her booking rules, as a sheet over the requests. */
export function BookingPreferencesModal({ visible, ...props }: Props) {
  // Each opening starts from what is stored. After closing, the sheet stays mounted until it has slid out of sight.
  const [last, setLast] = useState({ visible: false, openings: 0 })
  if (last.visible !== visible) setLast({ visible, openings: last.openings + Number(visible) })
  return last.openings > 0 && <Preferences key={last.openings} visible={visible} {...props} />
}

function Preferences({ visible, onClose, pendingCount }: Props) {
  const { reads, values, ...rules } = useBookingRules({
    failure: 'Failed to save preferences',
    pendingCount,
    onSaved: onClose,
  })
  return (
    <CustomModal
      visible={visible}
      title="Booking Preferences"
      onClose={onClose}
      onSave={rules.save}
      disableSave={!values || !rules.hasChanges}
      loading={rules.isSaving}
    >
      <View style={styles.body}>
        {values ? (
          <BookingSettings preferences={values} onUpdate={rules.change} />
        ) : (
          <ReadsWait reads={reads} failure="Failed to load booking preferences" />
        )}
      </View>
    </CustomModal>
  )
}

const styles = StyleSheet.create({ body: { padding: spacing.l } })
