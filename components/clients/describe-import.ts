/*
 * Turns the result of an import into a title and a message, where a stop takes precedence over
 * success.
 */
import type { ImportResult } from '@/services/clients/import'

const mostNames = 5

const namesOf = (names: string[]) =>
  names.length > mostNames
    ? `${names.slice(0, mostNames).join(', ')} and ${names.length - mostNames} more`
    : names.join(', ')

/** The title and message that she sees after an import. */
export function describeImport({ added, skipped }: ImportResult, chosenCount: number): [string, string] {
  const count = `${added} ${added === 1 ? 'contact' : 'contacts'}`
  // Contacts that are neither added nor skipped were never reached: 50 + 0 of 120 is a stop, 3 + 1
  // of 4 is not.
  const isStopped = added + skipped.length < chosenCount
  const sentences = [
    isStopped ? `Imported ${count} before it stopped.` : added > 0 && `Successfully imported ${count}.`,
    skipped.length > 0 && `Already in your list: ${namesOf(skipped)}.`,
  ]
  const title = isStopped ? 'Import Stopped' : added ? 'Success' : 'Nothing New'
  return [title, sentences.filter(Boolean).join('\n\n')]
}
