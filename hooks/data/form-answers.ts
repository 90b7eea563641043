import { queryOptions } from '@tanstack/react-query'
import { fetchFormAnswers } from '@/services/appointments/inbox'

/** The client's answers to the booking form. */
export const formAnswersQuery = (userId: string, appointmentId: string) =>
  queryOptions({
    queryKey: ['formAnswers', userId, appointmentId],
    queryFn: () => fetchFormAnswers(userId, appointmentId),
  })
