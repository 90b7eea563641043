import { router, useNavigation } from 'expo-router'
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react'
import type { CheckoutExtraItem } from '@/utils/extra-item'
import type { Cents, PaymentDiscount } from '@/utils/money'
import { useLeave } from './use-leave'

/** Each picker's address, what it needs to know when it opens, and what it gives back. */
type Pickers = {
  // Relative, because the setup guide has the same forms and pickers at its own addresses.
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

/** Null once the sheet that asked is gone. */
type Question<Picker extends keyof Pickers> = RefObject<{
  asked: Pickers[Picker]['asked']
  onChoice(chosen: Pickers[Picker]['chosen']): void
} | null>

/** The last question for each picker. */
const questions: { [Picker in keyof Pickers]?: Question<Picker> } = {}

/** Returns a function that opens a picker. What she chooses there goes to `onChoice`, as long as this sheet is open. */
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
    // An assignment doesn't compile: TypeScript loses track of which question belongs to which picker.
    Object.assign(questions, { [picker]: question })
    router.push(picker)
  }
}

/**
 * For the picker itself: what it was asked, and `choose`, which closes it and hands over the choice. If nobody asked, as
 * after a reload in the browser, the picker closes by itself.
 */
export function usePicker<Picker extends keyof Pickers>(picker: Picker) {
  const leave = useLeave()
  const { canGoBack } = useNavigation()
  // Kept, because another sheet may open the same picker on top of this one.
  const [question] = useState(() => questions[picker])
  const [asked] = useState(() => question?.current?.asked)
  const leaveUnasked = useEffectEvent(() => {
    if (question?.current) return
    // `leave` has no effect while the app is still starting, but `router` waits for that.
    if (canGoBack()) router.back()
    // Only the checkout's pickers can be without a screen beneath them.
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
