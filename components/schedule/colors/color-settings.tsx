/*
 * Shows a modal with one row for each section or service and opens a colour picker for the row she
 * presses. The rows and all changes come from `useColors`; this component only remembers which row
 * is being changed and whether a save is running. In section mode a picked colour is sent straight
 * away, while in service mode the picks collect until Save hands them over. Loaded rows are
 * checked before the error, so an error that arrives beside them doesn't replace the list.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { column, radius, spacing } from '@/constants/layout'
import { showAlert } from '@/platform/alert'
import { getColorById } from '@/utils/appointment-colors'
import { Button } from '../../ui/buttons/button'
import { Pressable } from '../../ui/buttons/pressable'
import { CustomModal } from '../../ui/layers/custom-modal'
import { FilterTabsComponent } from '../../ui/lists/filter-tabs'
import { EmptyState } from '../../ui/states/empty-state'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { ThemedText } from '../../ui/text/themed-text'
import { ColorDot, ColorPicker } from './color-picker'
import type { ColorRow } from './color-rows'
import { useColors } from './use-colors'

type Props = { visible: boolean; onClose(): void }

/** Where she chooses the colours of her appointments, by section or by service. */
export function ColorSettings({ visible, onClose }: Props) {
  // The picks live in the settings that `useColors` reads, not in this component. Closing without
  // Save therefore doesn't discard them, and they are still in the rows when the modal opens
  // again.
  const { rows, bySection, error, refetch, setBySection, choose, saveChoices, reset } = useColors()
  const [isSaving, setIsSaving] = useState(false)
  // One value does two jobs: it opens the picker while it is set, and it tells `choose` which keys
  // the colour is for. It is the row as it was when she pressed it, and clearing it closes the
  // picker.
  const [picking, setPicking] = useState<ColorRow>()

  const save = async () => {
    setIsSaving(true)
    const outcome = await saveChoices()
    setIsSaving(false)
    // After any other outcome the modal stays open, and the picks are still there for another try,
    // since `saveChoices` clears them only on success. With nothing picked, it answers 'saved'
    // without sending anything, so Save just closes the modal.
    if (outcome === 'saved') onClose()
  }
  const kind = bySection ? 'Section' : 'Service'
  // Nothing is reset until she confirms. The reset follows the mode she is in, which is why the
  // question names it, as in "all section colors".
  const askToReset = () =>
    showAlert('Reset Colors', `Are you sure you want to reset all ${kind.toLowerCase()} colors to default?`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Reset', style: 'destructive', onPress: () => void reset() },
    ])

  // Undefined rows mean that data is still loading or has failed, and Save is disabled then. An
  // empty list means that it has loaded but holds nothing to colour. The first key can identify a
  // row because `colorRows` drops sections without entries and gives a single service or package
  // exactly one key; names might repeat.
  return (
    <CustomModal
      visible={visible}
      onClose={onClose}
      title="Appointment Colors"
      onSave={save}
      loading={isSaving}
      disableSave={!rows}
    >
      <View style={styles.body}>
        {rows ? (
          <>
            <View style={styles.mode}>
              <ThemedText type="body" weight="600">
                Color by
              </ThemedText>
              <FilterTabsComponent
                variant="segmented"
                items={[
                  { key: 'sections', label: 'Sections' },
                  { key: 'services', label: 'Services' },
                ]}
                activeKey={bySection ? 'sections' : 'services'}
                onChange={key => void setBySection(key === 'sections')}
                renderIcon={(_, isActive) =>
                  isActive ? <Feather name="check" size={14} color={Colors.background} /> : <></>
                }
                wrapperStyle={styles.tabs}
              />
            </View>
            {rows.map(row => (
              <Row key={row.keys[0]} row={row} onPress={() => setPicking(row)} />
            ))}
            {rows.length > 0 ? (
              <Button
                kind="secondary"
                icon="rotate-ccw"
                label={`Reset ${kind} Colors to Default`}
                onPress={askToReset}
                style={styles.reset}
              />
            ) : (
              <EmptyState icon="droplet" title="Nothing to color yet" text="Your own services appear here." />
            )}
          </>
        ) : error ? (
          <LoadFailed error={error} onRetry={refetch} />
        ) : (
          <LoadingRows />
        )}
      </View>
      <ColorPicker
        visible={picking !== undefined}
        colorId={picking?.colorId ?? null}
        onClose={() => setPicking(undefined)}
        onChoose={colorId => picking && void choose(picking, colorId)}
      />
    </CustomModal>
  )
}

function Row({ row, onPress }: { row: ColorRow; onPress(): void }) {
  // This is the name of the colour, not of the row. A row "Cuts" with a colour named "Rose" gets
  // the label "Color of Cuts: Rose".
  const { name } = getColorById(row.colorId)
  return (
    <View style={styles.row}>
      <ThemedText numberOfLines={2} type="body" style={styles.name}>
        {row.name}
      </ThemedText>
      <Pressable label={`Color of ${row.name}: ${name}`} onPress={onPress} style={styles.picker}>
        <ColorDot colorId={row.colorId} />
        <ThemedText type="label">{name}</ThemedText>
        <Feather name="chevron-down" size={16} color={Colors.textSecondary} />
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  body: { ...column, padding: spacing.l },
  mode: { flexDirection: 'row', alignItems: 'center', gap: spacing.l, marginBottom: spacing.s },
  tabs: { flex: 1 },
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingVertical: spacing.s,
    borderBottomWidth: 1,
    borderColor: Colors.borderLight,
  },
  name: { flex: 1 },
  picker: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  reset: { marginTop: spacing.xl },
})
