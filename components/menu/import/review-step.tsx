/*
 * Shows the found services as a whole sheet, with its own title, buttons and footer. It holds no
 * copy of the list: corrections go out through `onChange` as a new sections array, and the parent
 * passes that back as `list`. Saving first checks the ticked services here and calls `onSave` only
 * when there is nothing to correct.
 */
import { SectionList, StyleSheet, View } from 'react-native'
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import type { FoundSection, FoundService, PriceList } from '@/utils/price-list'
import { readPrice } from '@/utils/typed-amounts'
import { SheetScreen } from '../../ui/sheets/sheet-screen'
import { EmptyState } from '../../ui/states/empty-state'
import { ThemedText } from '../../ui/text/themed-text'
import { FoundCard } from './found-card'

/**
 * The parent decides what happens on saving and leaving; this step only calls the matching
 * function.
 */
type Props = {
  list: PriceList
  onChange(sections: FoundSection[]): void
  onBack(): void
  /** Closes the sheet. While she is saving, she can't go back to the photo. */
  onClose(): void
  /**
   * Makes the save button busy and swaps 'Back' for 'Close' at the top.
   */
  isSaving: boolean
  /** Saves the services that she has chosen. */
  onSave(): unknown
}

/** Shows the services from the photo, so that she can choose and correct them. */
export function ReviewStep({
  list: { sections, total },
  onChange,
  onBack,
  onClose,
  isSaving,
  onSave,
}: Props) {
  const { bottom } = useSafeAreaInsets()
  // Worked out again on each render, so the footer's count and the checks in `save` follow every
  // tick at once.
  const selected = sections.flatMap(({ services }) => services).filter(({ isSelected }) => isSelected)

  // Shows one alert at most, for the first thing that is wrong, and leaves the list as it is.
  const save = () => {
    // The save button is disabled only when there are no sections at all, so she can still get
    // here with every service unticked.
    if (selected.length === 0) {
      return showAlert('No Services Selected', 'Please select at least one service to add.')
    }
    // A name made of spaces counts as empty. This runs before the prices because their alert
    // begins with the name.
    const unnamed = selected.some(({ name }) => !name.trim())
    if (unnamed) return showAlert('Error', 'Please enter a service name')
    // Follows the order on the screen, so after correcting one price she is led to the next one
    // below it. An unticked service can't hold up the save.
    for (const { name, price } of selected) {
      const { problem } = readPrice(price)
      if (problem) return showAlert(problem.title, `${name}: ${problem.message}`)
    }
    // Hands back whatever `onSave` returns, so that the button gets its result, such as a promise.
    return onSave()
  }

  // Takes two positions and the changed fields. A new price for the first service of the second
  // section comes as (1, 0, { price }); that section and that service are copied with the new
  // price, and all others are passed on as they are.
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

  // Each section gets its position as `place`, which the cards need to call `changeService`, since
  // the rendered item knows only its index within the section. Keys are indexes too, so a card
  // stays mounted and its form open while she edits the name. The footer adds the bottom inset, to
  // keep the count clear of the screen's lower edge.
  return (
    <SheetScreen
      title="Review Services"
      leave={isSaving ? { label: 'Close', onPress: onClose } : { label: 'Back', onPress: onBack }}
      action={{
        label: isSaving ? 'Saving...' : 'Save',
        busy: isSaving,
        disabled: sections.length === 0,
        onPress: save,
      }}
    >
      <SectionList
        sections={sections.map(({ name, services }, place) => ({ name, place, data: services }))}
        keyExtractor={(_, place) => String(place)}
        renderScrollComponent={props => <KeyboardAwareScrollView bottomOffset={spacing.xl} {...props} />}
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
        ListEmptyComponent={
          <EmptyState
            icon="image"
            title="No services found"
            text="We couldn't extract any services from your image. Please try again later, or with a different image."
          />
        }
        contentContainerStyle={styles.list}
      />
      {sections.length > 0 && (
        <View style={[styles.footer, { paddingBottom: bottom + spacing.m }]}>
          <ThemedText type="hint" style={styles.count}>
            {selected.length} of {total} selected
          </ThemedText>
        </View>
      )}
    </SheetScreen>
  )
}

/**
 * `heading` has a solid background because the headings stick while the cards scroll beneath them.
 */
const styles = StyleSheet.create({
  list: { paddingBottom: spacing.xl },
  heading: {
    paddingHorizontal: spacing.l,
    paddingTop: spacing.m,
    paddingBottom: spacing.s,
    backgroundColor: Colors.background,
  },
  footer: { paddingTop: spacing.m, borderTopWidth: 1, borderColor: Colors.borderLight },
  count: { textAlign: 'center' },
})
