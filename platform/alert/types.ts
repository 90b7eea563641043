export type AlertButton = { text: string; onPress?: () => void; style?: 'default' | 'cancel' | 'destructive' }

export type ShownAlert = { title: string; message?: string; buttons: AlertButton[] }

/** What the back button stands for: "Cancel", or the only answer. */
export const wayOut = (buttons: AlertButton[]): AlertButton | undefined =>
  buttons.length === 1 ? buttons[0] : buttons.find(({ style }) => style === 'cancel')

export type AlertApi = {
  /** Every alert of the app. Several at once come one after the other. */
  showAlert(title: string, message?: string, buttons?: AlertButton[]): void
  /** The alert that the app itself has to draw: none where the system draws them. */
  usePendingAlert(): ShownAlert | undefined
  /** Takes the pending alert away, then does what the pressed button stands for. */
  answerAlert(button?: AlertButton): void
}
