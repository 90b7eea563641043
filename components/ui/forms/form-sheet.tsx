import type { PropsWithChildren } from 'react'
import { SheetScreen } from '../sheets/sheet-screen'
import { FormScreen } from './form-screen'

type Props = PropsWithChildren<{
  /** What `useForm` returns. */
  form: { isSaving: boolean; cancel(): void }
  title?: string
  saveLabel?: string
  disabled?: boolean
  onSave(): unknown
}>

/** A sheet of fields, with "Cancel" and a button that saves them. */
export const FormSheet = ({ form, title, saveLabel = 'Done', disabled, onSave, children }: Props) => (
  <SheetScreen
    title={title}
    leave={{ label: 'Cancel', onPress: form.cancel }}
    action={{
      label: form.isSaving ? 'Saving' : saveLabel,
      busy: form.isSaving,
      disabled,
      onPress: onSave,
    }}
  >
    <FormScreen isResting={form.isSaving}>{children}</FormScreen>
  </SheetScreen>
)
