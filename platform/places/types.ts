/** An address that may be the one she is typing. */
export type PlaceSuggestion = { id: string; description: string }

export type AddressPart = { types: string[]; long_name: string }

/** Google's search for addresses in the United States. */
export type Places = {
  suggest(key: string, text: string): Promise<PlaceSuggestion[]>
  /** The parts of a suggested address. */
  read(key: string, id: string): Promise<AddressPart[]>
}
