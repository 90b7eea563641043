/*
 * Asks for a reason in a feedback modal, sends the report, and then offers to block the client.
 * The modal's result and draft key go through one mutation to reportClient, and outcomeOf turns
 * its promise into what the modal gets back. The success and error alerts belong to the mutation.
 */
import { useMutation } from '@tanstack/react-query'
import { reportClient } from '@/hooks/data/clients'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { outcomeOf } from '@/utils/outcome'
import { FeedbackModal, type FeedbackOption, type FeedbackResult } from './feedback-modal'

/**
 * The label doubles as the value, so the readable text is the value and the key only identifies
 * the option.
 */
const reason = (key: string, text: string): FeedbackOption => ({ key, label: text, value: text })

const reasons: FeedbackOption[] = [
  reason('harassment_abuse', 'Harassment or abusive behavior'),
  reason('threatening_behavior', 'Threatening behavior'),
  reason('fraud_scam_activity', 'Fraud or scam activity'),
  reason('safety_hygiene_risk', 'Safety / hygiene risk'),
  { key: 'other', label: 'Other' },
]

type Props = {
  client: { id: number; name: string; isBlocked: boolean }
  /** The appointment that she reports the client for. */
  appointmentId?: number
  visible: boolean
  onClose(): void
  onReported?(): void
  /** After reporting a client she is asked whether to block them too. */
  onBlock(): void
}

/** Reports a client to the app's team. */
export function ReportClient({ client, appointmentId, visible, onClose, onReported, onBlock }: Props) {
  const userId = useUserId()
  const { mutateAsync: report } = useMutation({
    // The "Other" option has no value, so a missing reason becomes 'Other' here, and a missing
    // note becomes an empty text.
    mutationFn: ({ reason = 'Other', note = '', draftKey }: FeedbackResult & { draftKey: string }) =>
      reportClient(userId, { clientId: client.id, appointmentId, reason, note }, draftKey),
    onSuccess() {
      onReported?.()
      // Someone already blocked gets a plain confirmation, since offering to block again would
      // make no sense.
      if (client.isBlocked) {
        showAlert(
          'Report Submitted',
          `${client.name || 'This client'} was reported. This client is already blocked.`,
        )
        return
      }
      showAlert('Report Submitted', 'Would you like to block this client as well?', [
        { text: 'Not now', style: 'cancel' },
        { text: 'Block Client', style: 'destructive', onPress: onBlock },
      ])
    },
    onError: () => showAlert('Could not submit report', 'Please try again.'),
  })
  // The name differs per client and appointment: client 7 gives "report_7_", and with appointment
  // 12 "report_7_12".
  return (
    <FeedbackModal
      name={`report_${client.id}_${appointmentId ?? ''}`}
      visible={visible}
      title="Report client"
      description="What best describes this report?"
      options={reasons}
      onSkip={onClose}
      onSubmit={(result, draftKey) => outcomeOf(report({ ...result, draftKey }))}
    />
  )
}
