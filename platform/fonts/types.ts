/** Lets texts name this typeface. Fails if its file can't be had. */
export type RegisterFont = (family: string, file: FontFile) => Promise<void>

/** What `require` gives for a file of the app: its number on a phone, its address in a browser. */
export type FontFile = number | string
