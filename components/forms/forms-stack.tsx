/*
 * Sets up the navigation of the booking forms, with an index screen whose header adds forms or
 * questions, and editors shown as sheets.
 */
import { buildStackHeaderOptions } from '../ui/headers/stack-header'
import { AddMenu } from '../ui/layers/add-menu'
import { Stack } from '../ui/screens/stack'
import { sheet } from '../ui/sheets/sheet-route'
import { openNewForm, openNewQuestion } from './open-editor'

/**
 * These have to match the names of the routes, since the options are assigned by name.
 */
const editors = ['forms-add', 'forms-edit', 'forms-questions-add']

/** The booking forms, with the editors that open over them. */
export function FormsStack() {
  return (
    <Stack>
      <Stack.Screen name="index" options={header} />
      {editors.map(name => (
        <Stack.Screen key={name} name={name} options={sheet([0.85, 1], { opensFull: true })} />
      ))}
    </Stack>
  )
}

const header = buildStackHeaderOptions({
  title: 'Booking Forms',
  // The header belongs to no particular form, so a question added from here starts with null, as a
  // general one.
  headerRight: () => (
    <AddMenu
      label="Add a form or a question"
      items={[
        { label: 'Add Form', icon: 'file-plus', onPress: openNewForm },
        { label: 'Add Question', icon: 'help-circle', onPress: () => openNewQuestion(null) },
      ]}
    />
  ),
})
