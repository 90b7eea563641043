/*
 * Lists the found services under their section headings and checks the chosen ones before saving.
 * The list keeps no state: each correction builds a new sections array for the parent, which
 * passes it back in. `faultIn` stands apart from the component so that the owner of the save
 * button can call it on the same sections. With no sections, the list shows the `instead` element
 * and no footer.
 */
import type { ReactElement } from 'react'
import { SectionList, StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { keyboard } from '@/platform/keyboard'
import type { FoundSection, FoundService } from '@/utils/price-list'
import { readPrice } from '@/utils/typed-amounts'
import { ThemedText } from '../../ui/text/themed-text'
import { FoundCard } from './found-card'

/**
 * Puts the ticked services of all sections in one list, in the order they are shown.
 */
const selectedIn = (sections: FoundSection[]) =>
  sections.flatMap(({ services }) => services).filter(({ isSelected }) => isSelected)

/** The title and text of an alert that says what she has to correct before she can save. */
export function faultIn(sections: FoundSection[]): [string, string] | undefined {
  // Only ticked services are checked, so a nameless or badly priced one doesn't matter once she
  // unticks it.
  const selected = selectedIn(sections)
  // Has to come first: the later checks find nothing wrong in an empty selection.
  if (selected.length === 0) return ['No Services Selected', 'Please select at least one service to add.']
  if (selected.some(({ name }) => !name.trim())) return ['Error', 'Please enter a service name']
  // Stops at the first price problem in list order and puts the service's name before the message,
  // since she may have ticked many. The names are known to be filled in by now.
  for (const { name, price } of selected) {
    const { problem } = readPrice(price)
    if (problem) return [problem.title, `${name}: ${problem.message}`]
  }
  return undefined
}

/**
 * `total` comes from the parent and isn't counted from `sections`, so the footer shows whatever
 * number it is given.
 */
type Props = {
  sections: FoundSection[]
  /** How many services the photo shows. */
  total: number
  onChange(sections: FoundSection[]): void
  /** Shown while there are no services. */
  instead: ReactElement
}

/** The services from the photo. She can choose and correct them. */
export function FoundList({ sections, total, onChange, instead }: Props) {
  const { bottom } = useSafeAreaInsets()
  // Finds the service by its position, as the found services are told apart by place alone here.
  // For section 1, service 2, only that section and that service are copied and the rest keep
  // their identity; nothing is changed in place.
  const changeService = (section: number, service: number, part: Partial<FoundService>) =>
    onChange(
      sections.map((one, place) =>
        place === section
          ? {
              ...one,
              services: one.services.map((found, at) => (at === service ? { ...found, ...part } : found)),
            }
          : one,
      ),
    )

  // `place` travels with each section so that a card can report which section it is in. The item
  // key is the index, not the name: a key made from the name would change with each letter she
  // types, remounting the card and closing its form. The bottom inset goes to the footer when
  // there is one and otherwise to the list's own padding.
  return (
    <>
      <SectionList
        sections={sections.map(({ name, services }, place) => ({ name, place, data: services }))}
        keyExtractor={(_, place) => String(place)}
        renderScrollComponent={props => (
          <KeyboardAwareScrollView bottomOffset={spacing.xl} disableScrollOnKeyboardHide {...props} />
        )}
        renderSectionHeader={({ section }) => (
          <ThemedText role="heading" type="defaultSemiBold" style={styles.heading}>
            {section.name || 'General'}
          </ThemedText>
        )}
        renderItem={({ item, index, section }) => (
          <FoundCard service={item} onChange={part => changeService(section.place, index, part)} />
        )}
        stickySectionHeadersEnabled
        // Without this, dragging down closes the sheet on Android.
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={keyboard.dismissMode}
        ListEmptyComponent={instead}
        contentContainerStyle={{ paddingBottom: sections.length > 0 ? spacing.xl : bottom + spacing.xl }}
      />
      {sections.length > 0 && (
        <View style={[styles.footer, { paddingBottom: bottom + spacing.m }]}>
          <ThemedText type="hint" style={styles.count}>
            {selectedIn(sections).length} of {total} selected
          </ThemedText>
        </View>
      )}
    </>
  )
}

/**
 * The headings stick while scrolling, so they need a background of their own, or the cards would
 * show through.
 */
const styles = StyleSheet.create({
  heading: {
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
    paddingBottom: spacing.s,
    backgroundColor: Colors.background,
  },
  footer: { paddingTop: spacing.m, borderTopWidth: 1, borderColor: Colors.borderLight },
  count: { textAlign: 'center' },
})
