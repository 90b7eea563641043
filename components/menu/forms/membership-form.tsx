/*
 * Edits a plan's price, billing cycle, credits and covered services in one draft held by
 * `useForm`. The credits shown are derived on every render: from the services' prices while a
 * multiplier is chosen, otherwise from the typed text. Saving reads that same derived text, so the
 * amount on screen is the one that is converted and submitted. The parent's `onSubmit` does the
 * storing and returns the outcome.
 */
import { useRef } from 'react'
import { StyleSheet, type TextInput, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { coveredBy, type MemberUpdate } from '@/hooks/data/memberships'
import { useFirstField } from '@/hooks/use-first-field'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import { hasUntoldBilling, type MembershipFields } from '@/services/menu/memberships'
import type { MembershipRecord } from '@/services/menu/menu'
import { choosableIds, type Menu } from '@/services/menu/whole-menu'
import { cents, fromDollars, priceText, toDollars } from '@/utils/money'
import { sortByName } from '@/utils/names'
import type { Outcome } from '@/utils/outcome'
import { type ListChanges, listChangesToSave } from '@/utils/selection'
import { readPrice } from '@/utils/typed-amounts'
import { Chip } from '../../ui/buttons/chip'
import { Field } from '../../ui/fields/field'
import { TextField } from '../../ui/fields/text-field'
import { FormSheet } from '../../ui/forms/form-sheet'
import { SettingCard } from '../../ui/forms/setting-card'
import { ThemedText } from '../../ui/text/themed-text'
import { ServicesField } from '../fields/services-field'
import {
  baseCredits,
  formatCredits,
  type Multiplier,
  multipliers,
  normalizeCreditsInput,
  readCredits,
  resolveMultiplier,
} from './membership-credits'

type Props = {
  title: string
  menu: Menu
  /** Left out for a new plan. */
  shown?: MembershipRecord
  /**
   * `serviceIds` is the full list and `serviceChanges` the difference from the form's starting
   * point. `memberUpdate` is passed for new plans too, with its initial values, because the fields
   * that change it appear only for an existing plan.
   */
  onSubmit(
    fields: MembershipFields,
    serviceIds: number[],
    draftKey: string,
    serviceChanges: ListChanges<number>,
    memberUpdate: MemberUpdate,
  ): Promise<Outcome>
}

/**
 * Price and credits stay text until save. A new plan starts at 1x, so its credits follow the
 * selected services until she types a number.
 */
const blank = {
  name: '',
  description: '',
  price: '',
  interval: 'month',
  /** As she typed it. Ignored while a multiplier is chosen. */
  credits: '',
  multiplier: 1 as Multiplier | null,
  serviceIds: [] as number[],
  includeMembers: false,
  note: '',
}

/**
 * Credits are stored as a plain number, so the multiplier has to be worked out again. With
 * services at $40 and $20 the base is 6000 cents, and 120 stored credits are 12000 cents, which
 * gives 2x. With 100 credits nothing matches, the multiplier is null and the field shows "100".
 */
function draftOf(shown: MembershipRecord, menu: Menu): typeof blank {
  // The same ids fill the draft and set the base for the multiplier. Using `shown.services` for
  // one of them could make the selected chip disagree with the listed services.
  const serviceIds = choosableIds(menu, shown.services)
  return {
    ...blank,
    name: shown.name,
    description: shown.description ?? '',
    price: priceText(fromDollars(shown.price)),
    interval: shown.interval,
    credits: String(shown.credits_per_cycle),
    // By the menu, since a service of a school that she has left doesn't count any more.
    multiplier: resolveMultiplier(shown.credits_per_cycle, baseCredits(coveredBy(menu, serviceIds))),
    serviceIds,
    includeMembers: hasUntoldBilling(shown),
  }
}

/**
 * The values are also used to build the sentence "Clients will be billed monthly." by adding "ly",
 * so a new value must read well with that ending. A stored interval that isn't listed leaves both
 * chips unchecked and is saved unchanged unless she picks one.
 */
const intervals = [
  { value: 'week', label: 'Weekly' },
  { value: 'month', label: 'Monthly' },
]

/** Adds or edits a plan that clients subscribe to. */
export function MembershipForm({ title, menu, shown, onSubmit }: Props) {
  // Each existing plan has its own draft, and new plans share `membership_new`. For a new plan,
  // `isSaved` looks for the draft's key among the membership ids in the menu.
  const form = useForm(`membership_${shown?.membership_id ?? 'new'}`, shown ? draftOf(shown, menu) : blank, {
    isSaved: shown ? undefined : key => menu.memberships.some(({ membership_id }) => membership_id === key),
  })
  const { values: draft, change } = form
  const nameField = useFirstField(!shown)
  // Lets the "next" key on the name field move the focus to the description.
  const descriptionField = useRef<TextInput>(null)

  // Some may have been deleted since she chose them.
  const covered = coveredBy(menu, draft.serviceIds, shown)
  // In cents, from the services' current prices. It is 0 when nothing is covered, and the
  // multiplier chips are then disabled.
  const base = baseCredits(covered)
  // Services at $40 and $25.50 give a base of 6550 cents, so 2x shows "131" and 1x shows "65.50".
  // Because `readCredits` rounds down, 1x is saved as 65. That no longer equals the base, so the
  // plan opens next time with "65" as typed credits and no multiplier.
  const credits = draft.multiplier ? formatCredits(cents(base * draft.multiplier)) : draft.credits
  // What was agreed holds until she changes the credits.
  const isAgreed = readCredits(credits) === shown?.credits_per_cycle
  // For an existing plan, the summary shows each service's `credit_cost` while the credits still
  // read as the stored number, and its current price otherwise. With 100 stored, typing 120
  // switches to prices and typing 100 again switches back. This affects the summary only, as
  // `base` and the saved fields don't use `costs`.
  const costs = covered.map(one => ({ ...one, price: isAgreed ? one.credit_cost : one.price }))

  // The checks run from top to bottom and stop at the first problem, with one alert and no
  // submission.
  const save = async () => {
    const name = draft.name.trim()
    const price = readPrice(draft.price).value
    // Reads the text on screen, whether typed or calculated. "0.50" becomes 1 credit, since
    // anything above zero counts as at least one, while "0" gives undefined and is refused below.
    const credits_per_cycle = readCredits(credits)
    if (!name) return showAlert('Membership Name', 'Please enter a membership name.')
    // Refuses zero as well as text that can't be read as a price.
    if (!price) return showAlert('Membership Price', 'Please enter a valid price.')
    if (!credits_per_cycle) {
      return showAlert('Credits', 'Please enter the number of credits per billing cycle.')
    }
    // Taken from `covered`, not from the draft, so an id that no longer resolves to a service is
    // neither saved nor counted as a selection.
    const serviceIds = covered.map(({ service_id }) => service_id)
    if (!serviceIds.length) {
      return showAlert('Membership Services', 'Select at least one service to include.')
    }

    // The form has no field for `interval_count`, so an existing plan's value is carried over.
    // Leaving it out of the fallback would turn a plan billed every 3 months into a monthly one on
    // any edit.
    const fields: MembershipFields = {
      name,
      description: draft.description.trim() || null,
      price: toDollars(price),
      interval: draft.interval,
      interval_count: shown?.interval_count ?? 1,
      credits_per_cycle,
    }
    // The note is sent even when `includeMembers` is off, so the receiver has to look at
    // `includeBilling` first.
    return form.submit(draftKey =>
      onSubmit(fields, serviceIds, draftKey, listChangesToSave(form.before.serviceIds, serviceIds), {
        includeBilling: draft.includeMembers,
        note: draft.note,
      }),
    )
  }

  // Typing credits clears the multiplier in the same change. Without that, the calculated amount
  // would replace her text on the next render. Choosing a multiplier leaves the typed text in the
  // draft, where it has no effect until the multiplier is cleared.
  return (
    <FormSheet form={form} title={title} saveLabel="Save" onSave={save}>
      <ThemedText type="small">Memberships charge your clients automatically until they cancel.</ThemedText>
      <TextField
        ref={nameField}
        label="Membership Name"
        placeholder="Membership name"
        autoCapitalize="words"
        enterKeyHint="next"
        submitBehavior="submit"
        onSubmitEditing={() => descriptionField.current?.focus()}
        value={draft.name}
        onChangeText={name => change({ name })}
      />
      <TextField
        ref={descriptionField}
        label="Description"
        placeholder="..."
        multiline
        value={draft.description}
        onChangeText={description => change({ description })}
      />

      <View style={shown && styles.panel}>
        <TextField
          label="Pricing"
          placeholder="0.00"
          inputMode="decimal"
          selectTextOnFocus
          left={<ThemedText aria-hidden>$</ThemedText>}
          value={draft.price}
          onChangeText={price => change({ price })}
        />
        <View role="radiogroup" aria-label="Billing" style={styles.chips}>
          {intervals.map(({ value, label }) => (
            <Chip
              key={value}
              role="radio"
              label={label}
              checked={draft.interval === value}
              onPress={() => change({ interval: value })}
            />
          ))}
        </View>
        {shown ? (
          <MembersFields
            isOn={draft.includeMembers}
            note={draft.note}
            onToggle={includeMembers => change({ includeMembers })}
            onNote={note => change({ note })}
          />
        ) : (
          <ThemedText type="small">{`Clients will be billed ${draft.interval}ly.`}</ThemedText>
        )}
      </View>

      <View>
        <TextField
          label="Credits"
          placeholder="0"
          inputMode="numeric"
          maxLength={9}
          selectTextOnFocus
          value={credits}
          onChangeText={text => change({ credits: normalizeCreditsInput(text), multiplier: null })}
        />
        <View role="radiogroup" aria-label="Multiplier" style={styles.chips}>
          {multipliers.map(times => (
            <Chip
              key={times}
              role="radio"
              label={`${times}x`}
              checked={draft.multiplier === times}
              disabled={base === 0}
              onPress={() => change({ multiplier: times })}
            />
          ))}
        </View>
        <ThemedText type="small">
          {`Base credits: ${formatCredits(base)}. Use the multiplier or edit directly. 1 credit = $1.`}
        </ThemedText>
      </View>

      <ServicesField
        label="Services covered"
        chosen={covered.map(({ service_id }) => service_id)}
        onChange={serviceIds => change({ serviceIds })}
        hint="Use the search screen to update your selections."
      >
        <View style={styles.summary}>
          {sortByName(costs, ({ name }) => name).map(({ service_id, name, price }) => (
            <View key={service_id} style={styles.line}>
              <ThemedText numberOfLines={1} type="label" style={styles.service}>
                {name}
              </ThemedText>
              <ThemedText type="hint">{formatCredits(fromDollars(price))} credits</ThemedText>
            </View>
          ))}
          <View style={[styles.line, styles.total]}>
            <ThemedText type="label" color="textPrimary" weight="600" style={styles.service}>
              Total coverage
            </ThemedText>
            <ThemedText type="hint" color="textPrimary" weight="600">
              {formatCredits(baseCredits(costs))} credits
            </ThemedText>
          </View>
        </View>
      </ServicesField>

      <Field label="Billing Notes">
        <ThemedText type="small">
          Membership payments run through your connected Stripe account and remain active until the client
          cancels.
        </ThemedText>
      </Field>
    </FormSheet>
  )
}

/**
 * Both values live in the form's draft. Switching the setting off hides the note field but doesn't
 * clear the note, so the text is back when she switches it on again.
 */
type MembersProps = {
  isOn: boolean
  note: string
  onToggle(isOn: boolean): void
  onNote(note: string): void
}

/** Whether a new price or billing cycle also applies to current subscribers, and what she writes to them about it. */
const MembersFields = ({ isOn, note, onToggle, onNote }: MembersProps) => (
  <>
    <SettingCard
      title="Update existing members"
      description="Apply price or frequency changes to already subscribed clients."
      isEnabled={isOn}
      onToggle={onToggle}
    />
    <ThemedText type="small">Billing cycles update on the next renewal for current subscribers.</ThemedText>
    {isOn && (
      <TextField
        label="Business note (optional)"
        intro="This note appears in the email sent to existing members about the update."
        placeholder="Add a short explanation for the update..."
        multiline
        maxLength={240}
        value={note}
        onChangeText={onNote}
      />
    )}
  </>
)

/**
 * `panel` frames the pricing block only for an existing plan, where the settings for current
 * members join it.
 */
const styles = StyleSheet.create({
  panel: {
    gap: spacing.s,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: radius.l,
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, marginVertical: spacing.s },
  summary: {
    gap: spacing.s,
    padding: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.m },
  total: { paddingTop: spacing.s, borderTopWidth: 1, borderTopColor: Colors.border },
  service: { flexShrink: 1 },
})
