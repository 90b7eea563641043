import { openPath } from '@/actions/open-path'

const modals = '/main/(tabs)/to-do/appointment-modals'

/** The screens that open from an appointment's details. */
const screens = {
  edit: `${modals}/appointment-edit`,
  reschedule: `${modals}/appointment-reschedule`,
  cancel: `${modals}/appointment-cancel`,
  action: `${modals}/appointment-action`,
  checkout: '/main/payment/appointment-pay',
  payment: `${modals}/transaction-details`,
}

type Name = keyof typeof screens

export const openScreen = (name: Name, params: Record<string, string>): void =>
  openPath(screens[name], { params })

/** Opens a payment, or a deposit that has none yet. */
export const openPayment = (params: { paymentId: string } | { depositId: string }): void =>
  openScreen('payment', params)
