/** Somebody in the phone's address book. Any part may be missing. */
export type PhoneContact = {
  id?: string
  name?: string
  firstName?: string
  lastName?: string
  /** The first of each, as it was written down. */
  phoneNumber?: string
  email?: string
}

export type Contacts = {
  /**
   * Asks her once whether the app may read them. "denied": she said no earlier and isn't asked again. She may also
   * allow only some of them, which counts as "granted".
   */
  requestPermission(): Promise<'granted' | 'refused' | 'denied'>
  read(): Promise<PhoneContact[]>
  /** The system's page where she can change her mind. */
  openSettings(): Promise<void>
}
