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

export type ListChanges<Id> = { added: Id[]; removed: Id[] }

const sentLists = new WeakMap<readonly unknown[], readonly unknown[][]>()

/**
 * What she added to a list and removed from it, so that others can change the list meanwhile. `before` is the list from
 * which she started. Any earlier try from there counts, too, since it may be stored although the answer was lost.
 */
export function listChangesToSave<Id>(before: Id[], now: Id[]): ListChanges<Id> {
  const earlier = [before, ...((sentLists.get(before) as Id[][] | undefined) ?? [])]
  sentLists.set(before, [...earlier.slice(1), now])
  return {
    added: now.filter(id => !earlier.every(list => list.includes(id))),
    removed: [...new Set(earlier.flat())].filter(id => !now.includes(id)),
  }
}

/** Removes the value, or adds it at the end. */
export const toggled = <Id>(chosen: Id[], id: Id): Id[] =>
  chosen.includes(id) ? chosen.filter(one => one !== id) : [...chosen, id]
