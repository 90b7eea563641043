/** Skips the invisible marks that phones put before a number copied from the contacts. */
const hasOtherCountryCode = (text: string) => /^\D*\+\D*[^\D1]/.test(text)

/**
 * The ten digits of an American number, or as many as there are so far, from what she types, pastes or lets the phone
 * fill in. Another country's number gets the prefix 011, as dialled from America: cut to ten digits, it would be a
 * stranger's.
 */
export function toDigits(text: string): string {
  const digits = (hasOtherCountryCode(text) ? '011' : '') + text.replace(/\D/g, '')
  if (digits.startsWith('011')) return digits
  return digits.length > 10 && digits.startsWith('1') ? digits.slice(1, 11) : digits.slice(0, 10)
}

/** The ten digits of a stored number. */
export const getDigitsFromE164 = (phone: string) => phone.replace(/\D/g, '').slice(-10)

/** Formats digits as "(555) 123-4567", as far as they go. */
export function formatDisplayFromDigits(digits: string): string {
  if (digits.length === 0) return ''
  const [area, exchange, line] = [digits.slice(0, 3), digits.slice(3, 6), digits.slice(6)]
  if (!exchange) return `(${area}`
  return `(${area}) ${exchange}${line && `-${line}`}`
}

/** The form in which the server and the sign-in service store a number. */
export const toE164 = (digits: string) => `+1${digits}`

/**
 * What may follow a number in her contacts: an extension or a second number. Its digits would make it a stranger's. A "/"
 * may also stand within a number, as in "415/555-0160".
 */
const addition = /(?<=(?:\d\D*){7})[a-z,;#].*|(?<=(?:\d\D*){10})\/.*/is

/**
 * The form in which a client's number is known to all professionals: "1" and ten digits for an American one, the bare
 * digits for any other. Null if the text has no digits.
 */
export function toClientPhone(text: string): string | null {
  const digits = text.replace(addition, '').replace(/\D/g, '')
  return digits.length === 10 && !hasOtherCountryCode(text) ? `1${digits}` : digits || null
}

/** A client's number for the phone's own apps. Without the "+", a foreign number would reach a stranger in America. */
export function toDialled(phone: string): string {
  const digits = phone.replace(/\D/g, '')
  return /^[2-9]\d{9,}$/.test(digits) ? `+${digits}` : digits
}

/** A client's number for reading. Foreign numbers stay as they are. */
export const formatClientPhone = (phone: string) =>
  /^1\d{10}$/.test(phone) ? formatDisplayFromDigits(phone.slice(1)) : phone

/** The same with "+1" before an American number, where she may read it out to somebody. */
export function formatWithCountry(phone: string): string {
  const shown = formatClientPhone(phone)
  return shown === phone ? phone : `+1 ${shown}`
}
