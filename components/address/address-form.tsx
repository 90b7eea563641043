/*
 * Draws the inputs for an address that lives in the `address` object from the caller; the form
 * keeps no state of its own. An edit goes to `change` as an object with just the one field, and
 * the inputs show what `values` holds. Choosing a looked-up street takes another path:
 * `StreetField` passes the promise of the place's parts to `address.fillIn`, and `isLookingUp`
 * tells it that they are still loading. Messages in `missing` go to the fields they belong to; the
 * apartment gets none, because it is optional.
 */
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { Switch } from '../ui/fields/switch'
import { TextField } from '../ui/fields/text-field'
import { LoadFailed } from '../ui/states/load-failed'
import { ThemedText } from '../ui/text/themed-text'
import { StreetField } from './street-field'
import type { useAddress } from './use-address'

/** The fields of her business address, with a look-up for the street. */
export function BusinessAddressForm({ address }: { address: ReturnType<typeof useAddress> }) {
  const { values, missing, change, read } = address
  // Only a failed read without any data replaces the form. If there is data and an error as well,
  // the fields stay, so a later failure doesn't take away what she is editing. While the first
  // read is running there is no error yet, so the fields are drawn then too.
  if (!read.data && read.error) {
    return <LoadFailed title="Failed to load address data" error={read.error} onRetry={read.refetch} />
  }
  return (
    <>
      <StreetField
        street={values.street_address}
        error={missing.street_address}
        onChange={street_address => change({ street_address })}
        isLookingUp={address.isLookingUp}
        onFound={address.fillIn}
      />
      <TextField
        label="Apartment/Suite (Optional)"
        placeholder="Enter apartment/suite"
        value={values.apartment_suite}
        onChangeText={apartment_suite => change({ apartment_suite })}
      />
      <View style={styles.pair}>
        <View style={styles.half}>
          <TextField
            label="City"
            placeholder="Enter city"
            autoComplete="postal-address-locality"
            value={values.city}
            error={missing.city}
            onChangeText={city => change({ city })}
          />
        </View>
        <View style={styles.half}>
          <TextField
            label="State"
            placeholder="Enter state"
            autoComplete="postal-address-region"
            value={values.state}
            error={missing.state}
            onChangeText={state => change({ state })}
          />
        </View>
      </View>
      <View style={styles.pair}>
        <View style={styles.half}>
          <TextField
            label="Postal Code"
            placeholder="Enter postal code"
            autoComplete="postal-code"
            value={values.postal_code}
            error={missing.postal_code}
            onChangeText={postal_code => change({ postal_code })}
          />
        </View>
        <View style={styles.half}>
          <TextField
            label="Country"
            placeholder="Enter country"
            autoComplete="postal-address-country"
            value={values.country}
            error={missing.country}
            onChangeText={country => change({ country })}
          />
        </View>
      </View>
      <View style={styles.hide}>
        <ThemedText weight="500" style={styles.hideText}>
          Hide Street Address
        </ThemedText>
        <Switch
          label="Hide Street Address"
          value={values.hide_street_address}
          onChange={hide_street_address => change({ hide_street_address })}
        />
      </View>
    </>
  )
}

/**
 * With `flex: 1`, the two halves of a row share its width equally, however long their texts are,
 * and the label takes what the switch leaves.
 */
const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: spacing.m },
  half: { flex: 1 },
  hide: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.m },
  hideText: { flex: 1 },
})
