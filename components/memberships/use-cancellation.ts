/*
 * Asks whether a subscription should end now or with its period, and sends the answer to
 * endSubscription. The pending cancellation is read from the mutation cache of TanStack Query and
 * not from local state, so a screen that mounts anew still finds it. The buttons that ask puts up
 * start the mutation, and isResting and isCanceling tell callers whether one is pending and whose
 * it is.
 */
import { useMutation, useMutationState } from '@tanstack/react-query'
import { endSubscription } from '@/hooks/data/subscribers'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import { isSameSubscriber, type SubscriberRecord } from '@/services/menu/subscriber-records'

type Cancellation = { subscriber: SubscriberRecord; atPeriodEnd: boolean }

/**
 * Asks how to cancel a subscription, then cancels it. Only one can be cancelled at a time, even if she leaves the
 * screen and comes back, so that a second press does no harm.
 */
export function useCancellation(membershipId: string) {
  const userId = useUserId()
  // Both the mutation and the filter use this key, which is how the second finds the first. A
  // pending cancellation for another membership doesn't count here.
  const mutationKey = ['cancellation', userId, membershipId]
  // With nothing pending the list is empty, so canceling is undefined.
  const [canceling] = useMutationState({
    filters: { mutationKey, status: 'pending' },
    // The cache doesn't know the type of the variables, hence the cast. It holds because only
    // mutations with this key get through the filter.
    select: ({ state }) => (state.variables as Cancellation).subscriber,
  })
  const { mutate } = useMutation({
    mutationKey,
    mutationFn: ({ subscriber, atPeriodEnd }: Cancellation) =>
      endSubscription(userId, membershipId, subscriber, atPeriodEnd),
    onSuccess(_, { atPeriodEnd }) {
      showAlert(
        'Subscription updated',
        atPeriodEnd
          ? 'This subscription will end at the end of the current period. The subscriber has been notified.'
          : 'This subscription has been canceled and the subscriber has been notified.',
      )
    },
    onError({ message }) {
      showAlert('Unable to cancel', message || 'Please try again.')
    },
  })

  return {
    isResting: canceling !== undefined,
    isCanceling: (subscriber: SubscriberRecord) =>
      canceling !== undefined && isSameSubscriber(subscriber, canceling),
    ask(subscriber: SubscriberRecord) {
      // Either id is enough to go on.
      if (!subscriber.stripe_subscription_id && !subscriber.subscription_id) {
        showAlert('Missing subscription', 'This subscriber does not have a Stripe subscription id on file.')
        return
      }
      // Returns a handler, so building the buttons cancels nothing yet.
      const cancel = (atPeriodEnd: boolean) => () => mutate({ subscriber, atPeriodEnd })
      // If the subscription is already due to end with its period, that choice is left out and
      // only "Cancel now" remains.
      showAlert('Cancel subscription', 'How would you like to handle this cancellation?', [
        ...(subscriber.cancel_at_period_end ? [] : [{ text: 'Cancel at period end', onPress: cancel(true) }]),
        { text: 'Cancel now', style: 'destructive', onPress: cancel(false) },
        { text: 'Never mind', style: 'cancel' },
      ])
    },
  }
}
