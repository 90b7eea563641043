import { setStringAsync } from 'expo-clipboard'

/** Puts a text on the clipboard. */
export async function copyText(text: string): Promise<void> {
  // A browser answers false instead of failing.
  if (!(await setStringAsync(text))) throw new Error('The text was not copied')
}
