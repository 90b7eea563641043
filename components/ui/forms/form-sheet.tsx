import type { PropsWithChildren } from 'react'
import { SheetScreen } from '../sheets/sheet-screen'
import { FormScreen } from './form-screen'

type Props = PropsWithChildren<{
  /** What `useForm` returns. */
  form: { isSaving: boolean; cancel(): void }
  title?: string
  saveLabel?: string
  /** What the button says while it saves. */
  savingLabel?: string
  /** How faint the button gets while it can't be pressed, from 0 to 1. */
  restingOpacity?: number
  disabled?: boolean
  onSave(): unknown
}>

/** A sheet of fields, with "Cancel" and a button that saves them. */
export const FormSheet = ({
  form,
  title,
  saveLabel = 'Done',
  savingLabel = 'Saving',
  disabled,
  restingOpacity,
  onSave,
  children,
}: Props) => (
  <SheetScreen
    title={title}
    leave={{ label: 'Cancel', onPress: form.cancel }}
    action={{
      label: form.isSaving ? savingLabel : saveLabel,
      busy: form.isSaving,
      disabled,
      restingOpacity,
      onPress: onSave,
    }}
  >
    <FormScreen isResting={form.isSaving}>{children}</FormScreen>
  </SheetScreen>
)
