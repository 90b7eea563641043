/*
 * Shows a sheet in which she picks one menu section. The id that the opening form passes in only
 * seeds local state. The chips on top and the rows of the list both write to that state, and
 * nothing goes back to the form until the save action hands the state to `choose`.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { usePicker } from '@/hooks/use-choice'
import { Chip } from '../../ui/buttons/chip'
import { Field } from '../../ui/fields/field'
import { MenuSheet } from '../forms/menu-sheet'
import { Picker } from './picker'
import { isGeneral, rankSections } from './sections'

const title = 'Select Menu Section'

export function MenuSectionPickerScreen() {
  // Null is the id of "General" here, so a request without a section starts with that row chosen.
  const { asked = null, choose } = usePicker('./menu-section-picker')
  const [chosen, setChosen] = useState(asked)
  return (
    <MenuSheet title={title} isRead>
      {menu => {
        // "General" goes first with a null id. Its undefined count leaves the row without details,
        // while a section with no services shows "0 services". The popular chips are the first
        // five entries, so "General" and up to four ranked sections.
        const sections = [{ menu_id: null, name: 'General', count: undefined }, ...rankSections(menu)]
        // A stored section can itself be named "General". If it has id 7 and `chosen` is 7, no row
        // carries that id, so the null row has to count as chosen.
        const isChosen = (id: number | null) => (id === null ? isGeneral(menu, chosen) : id === chosen)
        return (
          <Picker
            single
            title={title}
            searchPlaceholder="Search menu sections"
            options={sections.map(({ menu_id, name, count }) => ({
              id: menu_id,
              name,
              details: count === undefined ? undefined : `${count} service${count === 1 ? '' : 's'}`,
            }))}
            isChosen={isChosen}
            onPress={id => setChosen(id)}
            top={
              <Field label="Popular">
                <View role="radiogroup" style={styles.chips}>
                  {sections.slice(0, 5).map(({ menu_id, name }) => (
                    <Chip
                      key={menu_id}
                      role="radio"
                      label={name}
                      checked={isChosen(menu_id)}
                      onPress={() => setChosen(menu_id)}
                    />
                  ))}
                </View>
              </Field>
            }
            empty={{
              title: 'No menu sections found',
              text: 'Create a new section from the service form.',
            }}
            onSave={() => choose(chosen)}
          />
        )
      }}
    </MenuSheet>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, paddingBottom: spacing.m },
})
