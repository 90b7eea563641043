import type { PropsWithChildren } from 'react'
import { openPicker } from '@/hooks/use-hand-off'
import { Button } from '../../ui/buttons/button'
import { Field } from '../../ui/fields/field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = PropsWithChildren<{
  label: string
  chosen: number[]
  /** Under which the phone keeps the selection for the picker. */
  selectionKey: string
  /** Says where the selection is changed. */
  hint: string
}>

/** The services that belong to an entry. `children` say more about them, under the hint. */
export function ServicesField({ label, chosen, selectionKey, hint, children }: Props) {
  const count = chosen.length
  return (
    <Field label={label} corner={count ? <ThemedText type="small">{count} selected</ThemedText> : undefined}>
      <Button
        kind="secondary"
        icon="search"
        label={count ? 'Edit selection' : 'Search & add services'}
        onPress={() => openPicker('./package-service-picker', selectionKey, chosen)}
      />
      {count > 0 && (
        <>
          <ThemedText type="small">{hint}</ThemedText>
          {children}
        </>
      )}
    </Field>
  )
}
