/*
 * Holds the titles, icons, colours and button labels for each kind of charge, so a screen can look
 * them up by kind instead of branching. Each kind has one look per stage of a charge, and the
 * shared icon and colour pairs are spread into those looks with a title added.
 */
import { Colors } from '@/constants/colors'
import type { ChargeKind } from '@/services/appointments/charges'
import type { FeatherName } from '../../ui/buttons/button'

type Look = { icon: FeatherName; title: string; color: string }

type Words = {
  /** Before she charges the card, and after it worked or failed. */
  looks: Record<'open' | 'charged' | 'failed', Look>
  button: string
  /** For sentences in the app. `nameForClient` is for texts to the client. */
  name: string
  nameForClient: string
}

/**
 * Spread into the charged look of all three kinds. Each adds its own title, which `Look` requires.
 */
const charged = { icon: 'check-circle', color: Colors.success } as const
/**
 * Serves the two fee kinds. A failed deposit sets its own icon and the error colour instead.
 */
const failed = { icon: 'alert-triangle', color: Colors.warning } as const

export const words: Record<ChargeKind, Words> = {
  deposit: {
    looks: {
      open: { icon: 'dollar-sign', title: 'Charge Deposit', color: Colors.primary },
      charged: { ...charged, title: 'Deposit Charged Successfully' },
      failed: { icon: 'x-circle', title: 'Deposit Charge Failed', color: Colors.error },
    },
    button: 'Charge Deposit',
    name: 'deposit',
    nameForClient: 'deposit payment',
  },
  'no-show': {
    looks: {
      open: { icon: 'user-x', title: 'Mark as No-Show', color: Colors.error },
      charged: { ...charged, title: 'No-Show Fee Charged' },
      failed: { ...failed, title: 'No-Show Fee Charge Failed' },
    },
    button: 'Charge No-Show Fee',
    name: 'no-show fee',
    nameForClient: 'no-show fee',
  },
  'late-cancellation': {
    looks: {
      open: { icon: 'clock', title: 'Late Cancellation', color: Colors.warning },
      charged: { ...charged, title: 'Late Cancellation Fee Charged' },
      failed: { ...failed, title: 'Late Cancellation Fee Charge Failed' },
    },
    button: 'Charge Fee',
    name: 'late cancellation fee',
    nameForClient: 'late cancellation fee',
  },
}
