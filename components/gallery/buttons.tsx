/*
 * Shows the variants of Button and Chip to look at and try out: kinds, icons, busy and disabled
 * states, and a label too long for one line. Two of the buttons do something when pressed, one
 * showing a toast and the other an alert, while the rest have empty handlers. The choices in that
 * alert have no handlers either, so nothing is deleted.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showToast } from '@/actions/toast'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { Button } from '../ui/buttons/button'
import { Chip } from '../ui/buttons/chip'

export function ButtonParts() {
  // Holds the name of one chip, which makes the three named chips a radio group: pressing "Color"
  // also unticks "Cut". The solid chip is checked for good and takes no part in this.
  const [chosen, choose] = useState('Cut')
  return (
    <>
      <Button label="Book appointment" icon="calendar" onPress={() => showToast('Appointment booked')} />
      <Button label="Checkout" endIcon="arrow-right" onPress={() => {}} />
      <Button label="Saving takes a while" busy busyText="Saving..." onPress={() => {}} />
      <Button label="Taking the payment" busy onPress={() => {}} />
      <Button label="Not possible yet" disabled onPress={() => {}} />
      <Button label="Not possible yet, and faint" disabled restingOpacity={0.5} onPress={() => {}} />
      <Button label="Later isn't possible either" kind="secondary" disabled onPress={() => {}} />
      <Button label="Continue" kind="dark" onPress={() => {}} />
      <Button label="Later" kind="secondary" onPress={() => {}} />
      <Button
        label="Delete client"
        kind="destructive"
        icon="trash-2"
        onPress={() =>
          showAlert('Delete client?', 'Her appointments stay in your books.', [
            { text: 'Cancel', style: 'cancel' },
            { text: 'Delete', style: 'destructive' },
          ])
        }
      />
      <Button label="Try again" kind="plain" onPress={() => {}} />
      <View style={styles.chips}>
        {['Cut', 'Color', 'A choice whose name is much too long for one line'].map(name => (
          <Chip key={name} role="radio" label={name} checked={name === chosen} onPress={() => choose(name)} />
        ))}
        <Chip role="radio" isSolid label="Solid" checked onPress={() => {}} />
        <Chip icon="plus" label="Add another" onPress={() => {}} />
      </View>
    </>
  )
}

const styles = StyleSheet.create({ chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s } })
