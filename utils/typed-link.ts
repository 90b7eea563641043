/**
 * The address that somebody meant, who may have left out "https://". Undefined for an empty text, and for anything that
 * would do more than open a page or begin a message or call, such as "javascript:".
 */
export function toAddress(typed: string | null | undefined): string | undefined {
  const text = typed?.trim()
  if (!text) return undefined
  if (/^(https?|mailto|tel|sms):/i.test(text)) return text
  const hasPort = /^[^/?#]*:\d+([/?#]|$)/.test(text)
  const hasScheme = /^[a-z][a-z\d+.-]*:/i.test(text) && !hasPort
  return hasScheme ? undefined : `https://${text}`
}

/** A web address as people say it: "orvi.example/maya". */
export const withoutScheme = (address: string): string => address.replace(/^https?:\/\//, '')
