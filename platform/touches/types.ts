export type Touches = {
  /** For a moment a touch belongs to nobody: the second tap on what has just closed would press what was under it. */
  rest(): void
  /** Always false where `rest` keeps touches away by itself. */
  areResting(): boolean
}
