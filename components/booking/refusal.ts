import { showAlert } from '@/platform/alert'
import type { AppointmentServiceDetails } from '@/services/appointments/appointments'
import type { Menu } from '@/services/menu/whole-menu'
import { Failure, hasFailed } from '@/utils/failure'
import { whyNot } from '@/utils/refusal'
import { splitByMenu } from './choice'

export const showTimeTaken = () =>
  showAlert('Time not available', 'That time overlaps another appointment. Please choose a different slot.')

/**
 * Tells her if something that she has chosen is no longer on her menu, as the server refuses to book that. Returns what
 * is left of her choice, or undefined if that wasn't the reason.
 */
export async function explainLoss(
  error: unknown,
  choice: AppointmentServiceDetails | null,
  readMenu: () => Promise<{ data?: Menu }>,
): Promise<{ left: AppointmentServiceDetails | null } | undefined> {
  if (!(error instanceof Failure) || error.kind !== 'conflict' || error.reason) return undefined
  const { data: menu } = await readMenu()
  const { left, gone } = menu ? splitByMenu(choice, menu) : { left: choice, gone: [] }
  if (!gone.length) return undefined
  const verb = gone.length > 1 ? 'are' : 'is'
  showAlert(
    'No longer on your menu',
    `${gone.join(' and ')} ${verb} no longer on your menu. Please check the appointment and try again.`,
  )
  return { left }
}

/** Tells her why an appointment was not changed. */
export function explainRefusal(error: unknown, failed: string): void {
  if (hasFailed(error, 'timeTaken')) showTimeTaken()
  else showAlert('Error', whyNot(error, failed))
}
