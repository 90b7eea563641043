/** The start of directions through the app; what to open there follows. */
export const toHub = 'On the dashboard, tap "See All" next to "Customize Your Profile"'

/** What professionals ask most. */
export const questions: { question: string; answer: string }[] = [
  {
    question: "Why can't my clients book yet?",
    answer:
      'Booking opens when four things are in place: payments are connected, your business address and business hours are set, and your menu has at least one active service.',
  },
  {
    question: 'How do I enable Tap to Pay?',
    answer:
      'Connect your Stripe account, verify your identity and complete your business address. Then open the Payments tab and its settings, and switch on Tap to Pay. A test payment under "Advanced Options" shows you how it works.',
  },
  {
    question: 'Which devices support Tap to Pay?',
    answer:
      'Your phone needs NFC, and it has to be switched on. An iPhone needs iOS 16.7 or later. Your Stripe account has to be connected, too; the app tells you if something is missing.',
  },
  {
    question: 'How are transaction fees calculated?',
    answer:
      'You decide who pays the processing fee. Either it is added to your client\'s total, or it is taken from your payout. "Payment Fees" in Customize Profile shows the rates for both.',
  },
  {
    question: 'Why did a payment fail?',
    answer:
      'Most often the card was declined, has expired or had too little money on it, or the connection was lost. Check whether the appointment is paid. If it is not, collect again, or send your client a payment link.',
  },
  {
    question: 'How do I change who pays the transaction fee?',
    answer: `${toHub}, then "Payment Fees". Choose "On you" or "On your clients" and save. It counts for payments from now on.`,
  },
  {
    question: 'How do I add my own questions to a booking form?',
    answer: `${toHub}, then "Forms". Tap "Add" under a form and type your question. Clients can answer with yes or no, a choice or a text. With "Image Upload", they send you a picture of what they have in mind.`,
  },
  {
    question: 'How do I set my online booking preferences?',
    answer: `${toHub}, then "Online Booking". There you choose whether you approve each booking, whether clients leave payment info, how far ahead they can book and how far apart start times are.`,
  },
  {
    question: 'How does the text balance work?',
    answer: `Each text to a client takes a little from your balance. To fill it up, go to "Text Balance" in Customize Profile. With Auto-Reload, it fills itself when it gets low.`,
  },
]
