export const shortestUsername = 4

/** What she types, as the address of her public page can hold it. Other characters are refused later, not swallowed. */
export const toUsername = (text: string) => text.toLowerCase().replace(/\s+/g, '-')

export const isUsername = (text: string) => /^[a-z0-9-]+$/.test(text)
