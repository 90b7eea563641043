export type AlertButton = { text: string; onPress?: () => void; style?: 'default' | 'cancel' | 'destructive' }

export type ShownAlert = {
  title: string
  message?: string
  /** Its address. Only where the app draws alerts itself. */
  picture?: string
  buttons: AlertButton[]
}

/** The button that the phone's back button stands for: "Cancel", or the only one there is. */
export const wayOut = (buttons: AlertButton[]): AlertButton | undefined =>
  buttons.length === 1 ? buttons[0] : buttons.find(({ style }) => style === 'cancel')

export type AlertApi = {
  /** Shows an alert. Several at once appear one after the other. */
  showAlert(title: string, message?: string, buttons?: AlertButton[]): void
  /** The alert that the app has to draw itself; undefined where the system draws alerts. */
  usePendingAlert(): ShownAlert | undefined
  /** Removes the pending alert, then does what the pressed button stands for. */
  answerAlert(button?: AlertButton): void
}
