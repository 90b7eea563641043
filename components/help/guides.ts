/*
 * Holds the guides as plain data, in the order in which they are listed. Each pairs its steps with
 * the text and address of a button, and the code that draws them works out the number, the colours
 * and the reading time. Steps that begin in the same place share their opening words through
 * `toHub`, and most button addresses are built on `hub`. A guide can therefore be added or
 * reworded without touching any component.
 */
import type { ComponentType } from 'react'
import { PhoneSuccessPicture, PhoneTapPicture } from '../tap-to-pay/pictures'
import type { FeatherName } from '../ui/buttons/button'
import { toHub } from './questions'

/**
 * `Image` is a component and not a finished element, so that the code that draws the step can set
 * its size. `text` is also the React key of the step, so two steps of one guide must not read the
 * same.
 */
type HowToStep = { text: string; Image?: ComponentType<{ size?: number }> }

/**
 * The title doubles as the React key in the list, so no two guides may share one.
 */
export type HowToPlaylist = {
  title: string
  icon: FeatherName
  steps: HowToStep[]
  /** The text and address of the button that opens the screen the guide is about. */
  ctaLabel: string
  /**
   * A plain string that goes to `openPath` as it stands, so type checking does not notice when a
   * screen moves.
   */
  ctaRoute: string
}

/**
 * Has no slash at its end, as each address adds its own: `${hub}/forms`.
 */
const hub = '/main/dashboard/customize-profile'

/**
 * The order has effects: the place sets a guide's number, palette and entrance, and the first
 * guide starts open. A guide put in front would become "01" and shift the colours of those after
 * it. The button names quoted in the steps are plain text, so they have to be kept in step with
 * the screens by hand.
 */
export const howToPlaylists: HowToPlaylist[] = [
  {
    title: 'Set Up Your Website Builder',
    icon: 'layout',
    steps: [
      { text: 'Open your Profile tab and start the page designer.' },
      { text: 'Choose your colors, and a pattern or gradient for the background.' },
      { text: 'Find a pair of fonts that reads well together.' },
      { text: 'Look at the preview, then save.' },
    ],
    ctaLabel: 'Open Profile',
    ctaRoute: '/main/(tabs)/profile',
  },
  {
    title: 'Create a Custom Booking Form',
    icon: 'file-text',
    steps: [
      { text: `${toHub}. Then open "Forms".` },
      { text: 'Tap "+" and choose "Add Form". Give it a name that you will recognize.' },
      {
        text: 'Choose the services that it belongs to, or none if it is for all of them, and tap "Done". Clients answer it when they book.',
      },
      {
        text: 'Tap "Add" under the new form for each question. Clients can answer with yes or no, a choice or a text of their own.',
      },
      {
        text: 'Would a picture help? Choose "Image Upload" as the question type, and clients can send you their inspiration.',
      },
    ],
    ctaLabel: 'Open Forms',
    ctaRoute: `${hub}/forms`,
  },
  {
    title: 'Configure Online Booking Preferences',
    icon: 'clock',
    steps: [
      { text: `${toHub}. Then open "Online Booking".` },
      {
        text: 'Tap "Edit". With "Auto approve bookings" on, clients get their time at once. With it off, you confirm each request.',
      },
      { text: 'Set how many months ahead clients can book, and how much notice you need.' },
      { text: 'Turn on "Require payment info" if clients should leave a card when they book.' },
      { text: 'Tap "Done". Under "Scheduling Strategy", tap "Edit" to choose flexible or fixed times.' },
      {
        text: 'Pick the time slot interval, which is how far apart the start times are for your clients, and tap "Done".',
      },
    ],
    ctaLabel: 'Open Online Booking',
    ctaRoute: `${hub}/online-booking`,
  },
  {
    title: 'Collect a Tap to Pay Payment',
    icon: 'smartphone',
    steps: [
      { text: 'Try it with a test payment first. Open the Payments tab, then its settings.' },
      {
        text: 'Switch on Tap to Pay, open "Advanced Options" and enter an amount. It is a real charge, so keep it small.',
      },
      { text: 'Tap "Process Test Payment" and check the amount on your phone.' },
      { text: 'Hold the card, phone or watch near the top of your phone.', Image: PhoneTapPicture },
      { text: 'Keep it there until you see the check mark.' },
      { text: 'The last screen confirms that the payment is complete.', Image: PhoneSuccessPicture },
    ],
    ctaLabel: 'Open Payment Settings',
    ctaRoute: '/main/payment/settings',
  },
  {
    title: 'Add SMS Credits (Text Balance)',
    icon: 'message-circle',
    steps: [
      { text: `${toHub}. Then open "Text Balance".` },
      { text: 'Tap "Add to Balance".' },
      { text: 'Choose an amount or type your own. You see at once how many texts it buys.' },
      { text: 'Tap "Confirm" and pay.' },
      { text: 'Your new balance shows as soon as the payment has gone through.' },
    ],
    ctaLabel: 'Open Text Balance',
    ctaRoute: `${hub}/text-balance`,
  },
  {
    title: 'Review Transaction Fees',
    icon: 'percent',
    steps: [
      { text: `${toHub}. Then open "Payment Fees".` },
      {
        text: 'Choose who pays the card fee: "On you" takes it from your payout, "On your clients" adds it to their total.',
      },
      { text: 'Tap "Save". It counts for payments from now on.' },
    ],
    ctaLabel: 'Open Transaction Fees',
    ctaRoute: `${hub}/transaction-fees`,
  },
]
