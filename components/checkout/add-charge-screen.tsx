/*
 * Adds one extra item to the bill and hands it to the `choose` function of `usePicker`. A single
 * sheet shows either two searchable lists or a form for a custom charge, depending on whether the
 * `custom` state holds a draft. A tap on a row adds that item at once, while the form is checked
 * only when the sheet's action button is pressed. Both ways end in the same item shape, with a
 * price in cents and a fresh UUID in the id, so the same entry can be added twice without the ids
 * colliding. Menu prices arrive in dollars and are converted on the way, but add-on prices are in
 * cents from the start.
 */
import Feather from '@expo/vector-icons/Feather'
import { randomUUID } from 'expo-crypto'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing, touchSize } from '@/constants/layout'
import { useMenu } from '@/hooks/data/menu'
import { usePicker } from '@/hooks/use-choice'
import { useLeave } from '@/hooks/use-leave'
import { showAlert } from '@/platform/alert'
import type { Menu } from '@/services/menu/whole-menu'
import type { CheckoutExtraItem } from '@/utils/extra-item'
import { cents, formatMoney, fromDollars } from '@/utils/money'
import { groupServices } from '@/utils/service-groups'
import { bookablePackages } from '../booking/choice'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { StepButton } from '../ui/buttons/step-button'
import { Field } from '../ui/fields/field'
import { SearchDropdown, SearchDropdownRow, useSearchDropdown } from '../ui/fields/search-dropdown'
import { TextField } from '../ui/fields/text-field'
import { FormScreen } from '../ui/forms/form-screen'
import { SheetScreen } from '../ui/sheets/sheet-screen'
import { EmptyState } from '../ui/states/empty-state'
import { LoadFailed } from '../ui/states/load-failed'
import { ThemedText } from '../ui/text/themed-text'
import { readAmount } from './amounts'
import { DecimalField } from './decimal-field'

/** Adds something to the bill: from her menu, or with a name and price that she types. */
export function AddChargeScreen() {
  const leave = useLeave()
  const { choose: add } = usePicker('/main/payment/add-charge')
  // Doubles as the switch between the two views: undefined shows the lists, and a draft, even one
  // with empty strings, shows the form. Cancel on the form sets it back to undefined, which drops
  // what was typed and returns to the lists instead of leaving the screen.
  const [custom, setCustom] = useState<Custom>()
  // Takes the draft as a parameter, so it needs no check for undefined. A failed check returns
  // before `add`, and the draft stays as it was for her to correct.
  const addCustom = ({ name, price: typed }: Custom) => {
    if (!name.trim()) return showAlert('Error', 'Please enter a name for the custom charge')
    // One check covers empty, malformed and zero input, since `readAmount` returns undefined for
    // all of them. "12.5" gives 1250 cents, while "12,50" is refused.
    const price = readAmount(typed)
    if (!price) return showAlert('Error', 'Please enter a valid amount')
    add({ id: `custom ${randomUUID()}`, kind: 'custom', name: name.trim(), price, quantity: 1 })
  }
  // There is an action button only while a draft exists, because the lists add an item directly
  // from its row.
  return (
    <SheetScreen
      title={custom ? 'Custom Charge' : 'Add Charge'}
      leave={{ label: 'Cancel', onPress: custom ? () => setCustom(undefined) : leave }}
      action={custom && { label: 'Add Charge', onPress: () => addCustom(custom) }}
    >
      <FormScreen>
        {custom ? (
          <CustomCharge value={custom} onChange={setCustom} />
        ) : (
          <FromMenu onAdd={add} onCustom={() => setCustom({ name: '', price: '' })} />
        )}
      </FormScreen>
    </SheetScreen>
  )
}

/**
 * The price is in dollars here; it becomes cents only when the row is pressed.
 */
type Entry = { key: string; name: string; price: number }

/** The services, grouped by section, and then the packages. */
function groupMenu(menu: Menu): { title: string; entries: Entry[] }[] {
  // The prefixes keep a service and a package with the same number apart, as "service-7" and
  // "package-7". The packages section is returned even when it has no entries, and `FromMenu`
  // leaves out such sections.
  return [
    ...groupServices(menu).map(({ title, services }) => ({
      title,
      entries: services.map(({ service_id, name, price }) => ({ key: `service-${service_id}`, name, price })),
    })),
    {
      title: 'Packages',
      entries: bookablePackages(menu).map(({ package_id, name, price }) => ({
        key: `package-${package_id}`,
        name,
        price,
      })),
    },
  ]
}

/**
 * Both lists read the same loaded menu, but each has its own search text and open state. Their
 * `toggle` is wrapped to close the other list first, so opening one never leaves both open.
 */
function FromMenu({ onAdd, onCustom }: { onAdd(item: CheckoutExtraItem): void; onCustom(): void }) {
  const { menu, error, refetch } = useMenu()
  const services = useSearchDropdown()
  const addOns = useSearchDropdown()
  // Matches any part of a name, whatever its case: " CUT " finds "Haircut". An empty search
  // matches every entry, because every string includes the empty one.
  const find = <Found extends { name: string }>(entries: Found[], search: string) =>
    entries.filter(({ name }) => name.toLowerCase().includes(search.trim().toLowerCase()))
  const failed = <LoadFailed title="Unable to fetch services." error={error} onRetry={refetch} />
  const noMatches = <EmptyState icon="search" title="No matches found" text="Try a different search term" />

  // Flattens the sections into one list in which a string is a section title and an object is an
  // entry; `keyOf` and `renderRow` tell them apart by that. It stays undefined as long as there is
  // no menu.
  const rows =
    menu &&
    groupMenu(menu).flatMap(({ title, entries }) => {
      // A section without a match gives no rows at all, so its title never stands alone. If this
      // goes for every section, the result is an empty list rather than undefined.
      const found = find(entries, services.search)
      return found.length ? [title, ...found] : []
    })
  const foundAddOns = menu && withHeading(find(menu.addOns, addOns.search))
  const tag = <Feather name="tag" size={18} color={Colors.icon} />
  // With a menu, its rows are used even if `error` is also set. Without one, the rows are
  // undefined until there is an error, and then an empty list. What stands in for an empty list is
  // chosen in order: no menu means the load failed, a menu with something to offer means the
  // search found nothing, and otherwise there is nothing to choose from.
  return (
    <>
      <View style={styles.aboveAll}>
        <Field label="Services or Packages">
          <SearchDropdown
            isOver
            dropdown={{ ...services, toggle: () => (addOns.close(), services.toggle()) }}
            text="Select a service or package"
            mark={tag}
            searchPlaceholder="Search services and packages..."
            loadingText="Loading..."
            listHeight={250}
            rows={rows ?? (error ? [] : undefined)}
            keyOf={row => (typeof row === 'string' ? row : row.key)}
            renderRow={row =>
              typeof row === 'string' ? (
                <ThemedText role="heading" type="caption" weight="600" style={styles.heading}>
                  {row}
                </ThemedText>
              ) : (
                <SearchDropdownRow
                  name={row.name}
                  details=""
                  checked={false}
                  onPress={() =>
                    onAdd({
                      id: `${row.key} ${randomUUID()}`,
                      kind: 'menu',
                      name: row.name,
                      price: fromDollars(row.price),
                      quantity: 1,
                    })
                  }
                />
              )
            }
            instead={
              !menu ? (
                failed
              ) : menu.services.length + bookablePackages(menu).length ? (
                noMatches
              ) : (
                <EmptyState
                  icon="tag"
                  title="No services or packages available"
                  text={menu.isStudent ? undefined : 'Go to services to add a new one'}
                />
              )
            }
          />
        </Field>
      </View>
      <View style={styles.aboveRest}>
        <Field label="Add-Ons">
          <SearchDropdown
            isOver
            dropdown={{ ...addOns, toggle: () => (services.close(), addOns.toggle()) }}
            text="Select an add-on"
            mark={tag}
            searchPlaceholder="Search add-ons..."
            loadingText="Loading add-ons..."
            listHeight={320}
            rows={foundAddOns ?? (error ? [] : undefined)}
            keyOf={row => (row === heading ? row : row.id)}
            renderRow={row => (row === heading ? <AddOnHeading /> : <AddOn addOn={row} onAdd={onAdd} />)}
            instead={
              !menu ? (
                failed
              ) : menu.addOns.length ? (
                noMatches
              ) : (
                <EmptyState icon="tag" title="No add-ons available" />
              )
            }
          />
        </Field>
      </View>
      <Field label="Custom Charge">
        <Button kind="secondary" icon="plus" label="Add Custom Charge" onPress={onCustom} />
      </Field>
    </>
  )
}

/**
 * Marks the heading row among the add-ons. Its type is the literal "heading", so comparing a row
 * with it leaves only add-ons in the other branch.
 */
const heading = 'heading'

/**
 * An empty list stays empty, so that a heading alone doesn't count as a result. In a .tsx file the
 * comma in `<Row,>` keeps the type parameter from being read as a JSX tag.
 */
const withHeading = <Row,>(rows: Row[]): (Row | typeof heading)[] => (rows.length ? [heading, ...rows] : [])

/**
 * The titles are also the keys of `columns`, so both must change together. The empty view at the
 * end is as wide as the add button, which keeps the titles above their columns.
 */
const AddOnHeading = () => (
  <View role="heading" style={styles.addOn}>
    {(['Add-on', 'Qty', 'Price'] as const).map(title => (
      <ThemedText key={title} type="caption" weight="600" style={[styles.capitals, columns[title]]}>
        {title}
      </ThemedText>
    ))}
    <View style={styles.add} />
  </View>
)

type AddOnProps = { addOn: Menu['addOns'][number]; onAdd(item: CheckoutExtraItem): void }

/**
 * Each row keeps its own quantity, starting at 1. It passes on the price of one piece and the
 * quantity separately, and they are multiplied only when the bill line is made.
 */
function AddOn({ addOn: { id, name, description, price_cents, max_quantity }, onAdd }: AddOnProps) {
  const [quantity, setQuantity] = useState(1)
  const price = cents(price_cents)
  const most = max_quantity && max_quantity > 1 ? max_quantity : 99
  return (
    <View style={styles.addOn}>
      <View style={columns['Add-on']}>
        <ThemedText type="body" weight="500">
          {name}
        </ThemedText>
        {description ? <ThemedText type="small">{description}</ThemedText> : null}
      </View>
      <View style={styles.steps}>
        <StepButton
          icon="minus"
          label={`Less ${name}`}
          disabled={quantity <= 1}
          onPress={() => setQuantity(quantity - 1)}
        />
        <ThemedText aria-label={`${quantity} ${name}`} type="defaultSemiBold" style={styles.quantity}>
          {quantity}
        </ThemedText>
        <StepButton
          icon="plus"
          label={`More ${name}`}
          disabled={quantity >= most}
          onPress={() => setQuantity(quantity + 1)}
        />
      </View>
      <ThemedText type="label" style={columns.Price}>
        {formatMoney(price)}
      </ThemedText>
      <Pressable
        label={`Add ${name}`}
        hitSlop={6}
        onPress={() => onAdd({ id: `${id} ${randomUUID()}`, kind: 'addOn', name, price, quantity })}
        style={[styles.add, styles.blue]}
      >
        <Feather name="plus" size={18} color={Colors.textInverse} />
      </Pressable>
    </View>
  )
}

/** As she types it. */
type Custom = { name: string; price: string }

/**
 * Holds no state of its own, because the sheet's action button needs the draft too. Each change
 * copies the other field along, which would otherwise be lost.
 */
const CustomCharge = ({ value, onChange }: { value: Custom; onChange(value: Custom): void }) => (
  <>
    <TextField
      label="Charge Name"
      placeholder="Enter charge name"
      autoFocus
      value={value.name}
      onChangeText={name => onChange({ ...value, name })}
    />
    <DecimalField
      label="Amount ($)"
      placeholder="$0.00"
      value={value.price}
      onChangeText={price => onChange({ ...value, price })}
    />
  </>
)

/**
 * Two touch targets and 24 more for the number between them. The heading and the rows share this
 * width, so "Qty" stays centred over the buttons.
 */
const stepsWidth = 2 * touchSize + 24

const columns = StyleSheet.create({
  'Add-on': { flex: 1 },
  Qty: { width: stepsWidth, textAlign: 'center' },
  Price: { minWidth: 54, textAlign: 'right' },
})

/**
 * `add` gives the size of the round button, and the heading uses it without `blue` as an invisible
 * spacer. The radius is half the width, so a new size needs a new radius.
 */
const styles = StyleSheet.create({
  // An open list covers what is below it.
  aboveAll: { zIndex: 2 },
  aboveRest: { zIndex: 1 },
  heading: { paddingHorizontal: spacing.s, paddingTop: spacing.s, textTransform: 'uppercase' },
  capitals: { textTransform: 'uppercase' },
  addOn: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, paddingLeft: spacing.s },
  steps: { width: stepsWidth, flexDirection: 'row', alignItems: 'center' },
  quantity: { flex: 1, textAlign: 'center' },
  add: {
    width: 32,
    height: 32,
    marginLeft: spacing.s,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
  blue: { backgroundColor: Colors.primary },
})
