import { showAlert } from '@/platform/alert'
import { hasFailed } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'

export const showTimeTaken = () =>
  showAlert('Time not available', 'That time overlaps another appointment. Please choose a different slot.')

/** Tells her why an appointment was not changed. */
export function explainRefusal(error: unknown, failed: string): void {
  if (hasFailed(error, 'timeTaken')) showTimeTaken()
  else showAlert('Error', whyNot(error, failed))
}
