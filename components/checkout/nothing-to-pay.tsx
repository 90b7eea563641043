import { EmptyState } from '../ui/states/empty-state'

/** Takes the place of a checkout once the visit is off. `why` says what has happened. */
export const NothingToPay = ({ why }: { why: string }) => (
  <EmptyState
    icon="x-circle"
    title={why}
    text="There is nothing to pay here. You can charge a fee from its details."
  />
)
