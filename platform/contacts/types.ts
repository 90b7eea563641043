/** Somebody in the phone's address book. Any part may be missing. */
export type PhoneContact = {
  id?: string
  name?: string
  firstName?: string
  lastName?: string
  /** The first number and the first address, exactly as they were entered. */
  phoneNumber?: string
  email?: string
}

export type Contacts = {
  /**
   * Asks her once whether the app may read her contacts. "denied": she said no earlier and won't be asked again. If
   * she allows only some of them, that counts as "granted".
   */
  requestPermission(): Promise<'granted' | 'refused' | 'denied'>
  read(): Promise<PhoneContact[]>
  /** Opens the system's page where she can change her mind. */
  openSettings(): Promise<void>
}
