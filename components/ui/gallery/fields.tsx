/*
 * Shows text fields in different states: searching, with a hint, digits only, with an error,
 * multiline and read-only. What is typed into the first four lives in this component's state and
 * is gone once it unmounts. The fields of the nested form get only a label, so nothing here
 * follows their text.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { FormScreen } from '../form-screen'
import { SaveFooter } from '../save-footer'
import { SearchField } from '../search-field'
import { TextField } from '../text-field'

export function FieldParts() {
  const [email, setEmail] = useState('')
  // Starts above the limit so that the error is in sight at once: 10 > 5 shows it, 5 clears it,
  // and an emptied field counts as 0, which shows none.
  const [quantity, setQuantity] = useState('10')
  const [notes, setNotes] = useState('')
  const [query, setQuery] = useState('')
  return (
    <>
      <SearchField value={query} onChangeText={setQuery} placeholder="Search clients..." />
      <TextField
        label="Email"
        value={email}
        onChangeText={setEmail}
        placeholder="you@example.com"
        hint="Your receipts go here."
        inputMode="email"
        autoComplete="email"
        autoCapitalize="none"
      />
      <TextField
        label="Quantity"
        digitsOnly
        value={quantity}
        onChangeText={setQuantity}
        error={Number(quantity) > 5 ? 'At most 5 fit into one appointment.' : undefined}
      />
      <TextField
        label="Notes"
        multiline
        value={notes}
        onChangeText={setNotes}
        placeholder="Allergies, wishes"
      />
      <TextField label="Username" value="yourname" editable={false} hint="It can't be changed." />
      <View style={styles.screen}>
        <FormScreen footer={<SaveFooter onSave={() => {}} />}>
          {['First name', 'Last name', 'Phone', 'City'].map(label => (
            <TextField key={label} label={label} />
          ))}
        </FormScreen>
      </View>
    </>
  )
}

/**
 * Keeps the nested form 320 high, however many fields it holds.
 */
const styles = StyleSheet.create({
  screen: { height: 320, borderWidth: 1, borderColor: Colors.border },
})
