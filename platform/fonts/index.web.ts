import type { RegisterFont } from './types'

/**
 * In a browser, expo-font takes a file that was refused for loaded, and the browser itself never asks for it again. So
 * the file is fetched first, and a style element names it once it is there.
 */
export const registerFont: RegisterFont = async (family, file) => {
  const answer = await fetch(String(file))
  if (!answer.ok) throw new Error(`The font file was refused with status ${answer.status}`)
  const style = document.createElement('style')
  style.textContent = `@font-face { font-family: "${family}"; src: url("${URL.createObjectURL(await answer.blob())}") }`
  document.head.append(style)
  await document.fonts.load(`16px "${family}"`)
}
