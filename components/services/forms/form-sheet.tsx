import { type PropsWithChildren, useState } from 'react'
import { useLeave } from '@/hooks/use-leave'
import { FormScreen } from '../../ui/form-screen'
import { SheetScreen } from '../../ui/sheet-screen'

type Props = PropsWithChildren<{
  title: string
  saveLabel?: string
  /** Only what is saved closes the form; nothing is answered when something still has to be put right. */
  onSave(): Promise<'saved' | 'failed'> | undefined
  /** What she typed is saved or no longer wanted. */
  onDone(): void
}>

/** The sheet on which an entry of the menu is written. */
export function FormSheet({ title, saveLabel = 'Done', onSave, onDone, children }: Props) {
  const leave = useLeave()
  const [isSaving, setSaving] = useState(false)
  const close = () => {
    if (leave()) onDone()
  }
  const save = async () => {
    const saving = onSave()
    if (!saving) return
    setSaving(true)
    const outcome = await saving
    setSaving(false)
    if (outcome === 'saved') close()
  }
  return (
    <SheetScreen
      title={title}
      leave={{ label: 'Cancel', onPress: close }}
      action={{ label: isSaving ? 'Saving' : saveLabel, busy: isSaving, onPress: save }}
    >
      <FormScreen>{children}</FormScreen>
    </SheetScreen>
  )
}
