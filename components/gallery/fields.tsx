/*
 * Shows the fields of forms with live values, and a small form screen with a heading and a footer.
 * Each editable field at the top keeps its text or choice in a state of its own, so typing in one
 * leaves the others alone. The fields inside the form screen get only a label and no value from
 * here.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { Button } from '../ui/buttons/button'
import { CodeField } from '../ui/fields/code-field'
import { Dropdown } from '../ui/fields/dropdown'
import { SearchField } from '../ui/fields/search-field'
import { TextField } from '../ui/fields/text-field'
import { FormFooter } from '../ui/forms/form-footer'
import { FormHeading } from '../ui/forms/form-heading'
import { FormScreen } from '../ui/forms/form-screen'

export function FieldParts() {
  const [email, setEmail] = useState('')
  // The quantity stays a string, as the field hands it over, and is turned into a number only for
  // the check. '10' gives 10 > 5, so the error shows from the start. An empty field gives 0 and
  // letters give NaN, and neither is above 5, so both show no error.
  const [quantity, setQuantity] = useState('10')
  const [notes, setNotes] = useState('')
  const [query, setQuery] = useState('')
  // A number and not a string, because it has to equal the value of one of the options 5, 15 and
  // 30.
  const [delay, setDelay] = useState(5)
  // Undefined means that the button is shown, and any string means the field. Emptying the field
  // gives '', which is not undefined, so the field stays.
  const [code, setCode] = useState<string>()
  return (
    <>
      <SearchField value={query} onChangeText={setQuery} placeholder="Search clients..." />
      <TextField
        label="Email"
        value={email}
        onChangeText={setEmail}
        placeholder="you@example.com"
        intro="Your receipts go here."
        inputMode="email"
        autoComplete="email"
        autoCapitalize="none"
      />
      <TextField
        label="Quantity"
        inputMode="numeric"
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
      <Dropdown
        label="Delay"
        options={[5, 15, 30].map(value => ({ value, label: `${value} minutes after payment` }))}
        value={delay}
        onChange={minutes => setDelay(minutes)}
      />
      <TextField label="Username" value="yourname" editable={false} hint="It can't be changed." />
      {/* The field for codes waits behind a button, because it takes the focus as soon as it appears. */}
      {code === undefined ? (
        <Button kind="secondary" label="Show the field for codes" onPress={() => setCode('12')} />
      ) : (
        <CodeField label="Code" value={code} onChangeText={setCode} />
      )}
      <View style={styles.screen}>
        <FormScreen
          footer={
            <FormFooter label="Next" disabled={false} note="Everybody can see this" onPress={() => {}} />
          }
        >
          <FormHeading icon="user" title="Your client" subtitle="Whom is it for?" />
          {['First name', 'Last name', 'Phone', 'City'].map(label => (
            <TextField key={label} label={label} />
          ))}
        </FormScreen>
      </View>
    </>
  )
}

/**
 * The fixed height gives the form screen a frame of its own within the longer page around it.
 */
const styles = StyleSheet.create({
  screen: { height: 320, borderWidth: 1, borderColor: Colors.border },
})
