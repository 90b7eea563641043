import { router, useNavigation } from 'expo-router'
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import type { CheckoutExtraItem } from '@/utils/extra-item'
import type { Cents, PaymentDiscount } from '@/utils/money'
import { useLeave } from './use-leave'

/** The pickers by their address: what each has to know, and what she chooses there. The setup guide has its own copies. */
type Pickers = {
  './menu-section-picker': { asked: number | null; chosen: number | null }
  './package-service-picker': { asked: number[]; chosen: number[] }
  './service-addons-picker': { asked: string[]; chosen: string[] }
  '/main/(tabs)/to-do/appointment-modals/select-time': {
    asked: { day: string; duration: number; time: string; except?: string }
    /** "HH:mm" */
    chosen: string
  }
  '/main/payment/add-charge': { asked: null; chosen: CheckoutExtraItem }
  '/main/payment/add-discount': {
    asked: { subtotal: Cents; limits: { fixed: Cents; percent: number } }
    chosen: PaymentDiscount
  }
}

/** Empty once the sheet that asks is gone. */
type Question<Picker extends keyof Pickers> = RefObject<{
  asked: Pickers[Picker]['asked']
  onChoice(chosen: Pickers[Picker]['chosen']): void
} | null>

/** What each picker was last opened for. */
const questions: { [Picker in keyof Pickers]?: Question<Picker> } = {}

/** Lets her choose something in another sheet: call the result to open it. */
export function useChoice<Picker extends keyof Pickers>(
  picker: Picker,
  asked: Pickers[Picker]['asked'],
  onChoice: (chosen: Pickers[Picker]['chosen']) => void,
): () => void {
  const question: Question<Picker> = useRef(null)
  useEffect(() => {
    question.current = { asked, onChoice }
    return () => {
      question.current = null
    }
  })
  return () => {
    // The compiler can't tell that the two belong together.
    Object.assign(questions, { [picker]: question })
    router.push(picker)
  }
}

/**
 * The picker's side. `choose` leaves, and hands the choice to the sheet that asked. Nobody asks after a reload in the
 * browser: then the picker leaves by itself.
 */
export function usePicker<Picker extends keyof Pickers>(picker: Picker) {
  const leave = useLeave()
  const { canGoBack } = useNavigation()
  // The same picker may open once more above this one, for another sheet.
  const [question] = useState(() => questions[picker])
  const [asked] = useState(() => question?.current?.asked)
  const leaveUnasked = useEffectEvent(() => {
    if (question?.current) return
    // Only at the checkout there may be nothing beneath. While the app starts, just `router` can leave.
    if (canGoBack()) router.back()
    else router.replace('/main/(tabs)/payments')
  })
  useEffect(() => leaveUnasked(), [])
  return {
    asked,
    choose(chosen: Pickers[Picker]['chosen']) {
      if (leave()) question?.current?.onChoice(chosen)
    },
  }
}
