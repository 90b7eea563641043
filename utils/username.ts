export const shortestUsername = 4

/** Turns what she types into a page address. Characters that can't be in one stay, so that she is told about them. */
export const toUsername = (text: string) => text.toLowerCase().replace(/-?\s+/g, '-')

export const isUsername = (text: string) => /^[a-z0-9-]+$/.test(text)
