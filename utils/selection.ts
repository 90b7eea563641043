/** A group of values to choose from. `clearAllValue` is the one that stands for "no filter". */
type Group = { selectedValues: string[]; multiSelect?: boolean; clearAllValue?: string }

export const isSelected = ({ selectedValues, clearAllValue }: Group, value: string): boolean =>
  selectedValues.includes(value) || (value === clearAllValue && selectedValues.length === 0)

export function selectionAfterPress(group: Group, value: string): string[] {
  const { selectedValues, multiSelect, clearAllValue } = group
  if (value === clearAllValue) return []
  if (!multiSelect) return [value]
  return toggled(selectedValues, value)
}

/** What she added to a list and removed from it, so that others can change the list meanwhile. */
export const changesOf = <Id>(before: Id[], now: Id[]) => ({
  added: now.filter(id => !before.includes(id)),
  removed: before.filter(id => !now.includes(id)),
})

export type ListChanges<Id> = ReturnType<typeof changesOf<Id>>

/** Removes the value, or adds it at the end. */
export const toggled = <Id>(chosen: Id[], id: Id): Id[] =>
  chosen.includes(id) ? chosen.filter(one => one !== id) : [...chosen, id]
