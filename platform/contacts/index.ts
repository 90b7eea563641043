/*
 * Asks for access to the phone's address book and turns its entries into the app's own shape.
 * `read` goes through the queries from the most detailed to the simplest.
 */
import {
  type ContactQuery,
  type ExistingContact,
  Fields,
  getContactsAsync,
  getPermissionsAsync,
  PermissionStatus,
  requestPermissionsAsync,
} from 'expo-contacts/legacy'
import { Linking } from 'react-native'
import type { Contacts, PhoneContact } from './types'

/** Some phones return nothing for a detailed query, so simpler ones follow until one has a result. */
const queries: ContactQuery[] = [
  { fields: [Fields.Name, Fields.FirstName, Fields.LastName, Fields.PhoneNumbers, Fields.Emails] },
  { fields: [Fields.Name] },
  {},
]

/**
 * A missing or empty list of numbers or addresses gives undefined.
 */
const toPhoneContact = ({ phoneNumbers, emails, ...person }: ExistingContact): PhoneContact => ({
  id: person.id,
  name: person.name,
  firstName: person.firstName,
  lastName: person.lastName,
  phoneNumber: phoneNumbers?.[0]?.number,
  email: emails?.[0]?.email,
})

export const contacts: Contacts = {
  async requestPermission() {
    const { status } = await getPermissionsAsync()
    // Checked before asking, which tells an earlier no from one given just now.
    if (status === PermissionStatus.DENIED) return 'denied'
    const { granted } = await requestPermissionsAsync()
    return granted ? 'granted' : 'refused'
  },
  async read() {
    for (const query of queries) {
      const { data } = await getContactsAsync(query)
      if (data.length) return data.map(toPhoneContact)
    }
    // Reached only when every query came back empty. An error in one of them ends the search
    // instead.
    return []
  },
  openSettings: () => Linking.openSettings(),
}
