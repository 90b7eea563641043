import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { Keyboard } from 'react-native'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { type HelpRequest, sendHelpRequest } from '@/services/help/support'
import { outcomeOf } from '@/utils/outcome'
import { whyNot } from '@/utils/refusal'

type Field = keyof HelpRequest

const nothing: HelpRequest = { name: '', email: '', message: '' }

const isRight: Record<Field, (value: string) => boolean> = {
  name: name => name.trim() !== '',
  email: email => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email),
  message: message => message.trim() !== '',
}

/** Her message to the support team. The help centre keeps it, so that she can look something up while writing. */
export function useHelpRequest() {
  const userId = useUserId()
  const form = useForm('help_request', nothing, { resumesSilently: true, onSaved() {} })
  const [wrong, setWrong] = useState<Field[]>([])
  const { mutateAsync } = useMutation({
    mutationFn: (request: HelpRequest) => sendHelpRequest(userId, request),
    onSuccess: (_, { email }) =>
      showAlert(
        'Request Submitted',
        `Your help request has been sent to our support team. We'll respond to ${email} as soon as possible.`,
      ),
    onError: error =>
      showAlert('Error', whyNot(error, 'Failed to send help request. Please try again later.')),
  })

  return {
    values: form.values,
    wrong,
    isSending: form.isSaving,
    /** An error goes away as soon as the field is right. New ones only appear when she tries to send again. */
    write(field: Field, text: string) {
      form.change({ [field]: text })
      if (isRight[field](text)) setWrong(wrong.filter(one => one !== field))
    },
    submit() {
      Keyboard.dismiss()
      const found = (Object.keys(nothing) as Field[]).filter(field => !isRight[field](form.values[field]))
      setWrong(found)
      return found.length ? undefined : form.submit(() => outcomeOf(mutateAsync(form.values)))
    },
  }
}
