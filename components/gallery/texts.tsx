/*
 * Writes each text type in its own style, read from the keys of `types` so that a new one appears
 * by itself, then a label with overrides and a spoken text.
 */
import { SpokenText } from '../ui/text/spoken-text'
import { ThemedText, types } from '../ui/text/themed-text'

export const TextParts = () => (
  <>
    {(Object.keys(types) as (keyof typeof types)[]).map(type => (
      <ThemedText key={type} type={type}>
        {type}
      </ThemedText>
    ))}
    <ThemedText type="label" color="error" weight="600">
      label, in another colour and weight
    </ThemedText>
    <SpokenText type="label" color="error">
      news that a screen reader says
    </SpokenText>
  </>
)
