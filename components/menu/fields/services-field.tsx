import type { PropsWithChildren } from 'react'
import { useChoice } from '@/hooks/use-choice'
import { Button } from '../../ui/buttons/button'
import { Field } from '../../ui/fields/field'
import { ThemedText } from '../../ui/text/themed-text'

type Props = PropsWithChildren<{
  label: string
  chosen: number[]
  onChange(serviceIds: number[]): void
  /** Tells her where she can change the selection. */
  hint: string
}>

/** The services in a package, plan or add-on. Once some are chosen, `children` appear below the hint. */
export function ServicesField({ label, chosen, onChange, hint, children }: Props) {
  const openPicker = useChoice('./package-service-picker', chosen, onChange)
  const count = chosen.length
  return (
    <Field label={label} corner={count ? <ThemedText type="small">{count} selected</ThemedText> : undefined}>
      <Button
        kind="secondary"
        icon="search"
        label={count ? 'Edit selection' : 'Search & add services'}
        onPress={openPicker}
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
