/*
 * Lets the app's sheets and its feedback dialog be tried out by hand with made-up content. One
 * piece of state says which of them is open, so no two show at once, and closing means clearing
 * that state. Saving raises a counter and closes the sheet, either at once or after a pretended
 * wait, and the count on the page proves that a save went through.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { FeedbackModal } from '../clients/feedback-modal'
import { Button } from '../ui/buttons/button'
import { TextField } from '../ui/fields/text-field'
import { CustomModal } from '../ui/layers/custom-modal'
import { PopupMenu } from '../ui/layers/popup-menu'
import { ThemedText } from '../ui/text/themed-text'

export function SheetParts() {
  // Undefined means that nothing is open. Each modal compares this with its own key, so opening
  // one hides the others.
  const [open, setOpen] = useState<'form' | 'small' | 'kept' | 'question'>()
  const [isSaving, setSaving] = useState(false)
  const [saves, setSaves] = useState(0)
  const close = () => setOpen(undefined)

  const save = () => {
    // Counts from the latest state. The slow save calls this a second after its render, when a
    // captured number could be out of date.
    setSaves(count => count + 1)
    close()
  }
  // Imitates a request of one second. The flag is lowered before the sheet closes, as the form
  // would otherwise still be loading when it is opened again.
  const saveSlowly = async () => {
    setSaving(true)
    await new Promise(resolve => setTimeout(resolve, 1_000))
    setSaving(false)
    save()
  }

  return (
    <>
      <Button label="Open a form" kind="secondary" onPress={() => setOpen('form')} />
      <Button label="Open a small sheet" kind="secondary" onPress={() => setOpen('small')} />
      <Button label="Open one with unsaved changes" kind="secondary" onPress={() => setOpen('kept')} />
      <Button label="Ask for a reason" kind="secondary" onPress={() => setOpen('question')} />
      <ThemedText>Saved: {saves}</ThemedText>

      <CustomModal
        visible={open === 'form'}
        title="A title that is much too long for its place"
        onClose={close}
        onSave={saveSlowly}
        loading={isSaving}
      >
        <View style={styles.body}>
          {Array.from({ length: 12 }, (_, index) => (
            <TextField key={index} label={`Question ${index + 1}`} placeholder="Allergies, wishes" />
          ))}
          <Button label="Delete form" kind="destructive" onPress={() => showAlert('Delete form?')} />
        </View>
      </CustomModal>

      <CustomModal visible={open === 'small'} title="Small" height="60%" onClose={close} onSave={save}>
        <ThemedText style={styles.body}>Saving this takes no time.</ThemedText>
      </CustomModal>

      <CustomModal
        visible={open === 'kept'}
        title="Unsaved"
        height={400}
        customRightButton={<PopupMenu items={[{ label: 'Delete', destructive: true, onPress: close }]} />}
        onClose={() =>
          showAlert('Discard changes?', undefined, [
            { text: 'Keep editing', style: 'cancel' },
            { text: 'Discard', style: 'destructive', onPress: close },
          ])
        }
      >
        <ThemedText style={styles.body}>This sheet comes back until she says so.</ThemedText>
      </CustomModal>

      <FeedbackModal
        name="gallery"
        visible={open === 'question'}
        options={[
          { key: 'price', label: 'Too expensive', value: 'Too expensive' },
          { key: 'other', label: 'Other' },
        ]}
        onSkip={close}
        onSubmit={async () => {
          // Counts and closes first, so the sheet is already on its way out when the dialog
          // receives its outcome.
          save()
          return 'saved'
        }}
      />
    </>
  )
}

const styles = StyleSheet.create({ body: { padding: spacing.l, gap: spacing.l } })
