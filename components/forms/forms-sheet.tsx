import type { ReactElement } from 'react'
import { useForms } from '@/hooks/data/forms'
import type { BookingForms } from '@/services/forms/forms'
import { UnreadSheet } from '../ui/sheets/unread-sheet'

type Props = { title: string; children(all: BookingForms): ReactElement }

/** The frame of the editors. They open once the server has answered, since nothing can be changed before. */
export function FormsSheet({ title, children }: Props) {
  const { all, isCurrent, error, refetch } = useForms()
  if (all && isCurrent) return children(all)
  return <UnreadSheet title={title} error={error} onRetry={refetch} />
}
