/*
 * Takes both the permission and the contacts from the simulation.
 */
import { simulate } from '../simulation'
import type { Contacts, PhoneContact } from './types'

type AddressBook = {
  permission: Awaited<ReturnType<Contacts['requestPermission']>>
  contacts: PhoneContact[]
}

/**
 * Nothing is kept between calls, so each one sees the simulation's current state.
 */
const open = () => simulate('contacts', undefined, 'GET') as Promise<AddressBook>

export const contacts: Contacts = {
  requestPermission: async () => (await open()).permission,
  read: async () => (await open()).contacts,
  // A browser has no settings page for this.
  openSettings: async () => {},
}
