/*
 * Draws the setup tasks as a timeline and opens the route of a task when she presses it.
 * `statusOf` turns progress and notes into a key of `looks`, from which `Step` takes its colors.
 * `useSetupCheck` asks for the progress anew when the guide comes into view and leaves the guide
 * once all is done, so the rest only has to draw what `useSetupProgress` returns.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { openPath } from '@/actions/open-path'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import { setupTasks } from '@/constants/setup-tasks'
import { useSetupProgress } from '@/hooks/data/setup'
import { useUserId } from '@/hooks/data/user'
import { Button } from '../ui/buttons/button'
import { Pressable } from '../ui/buttons/pressable'
import { IconTile } from '../ui/surfaces/icon-tile'
import { ThemedText } from '../ui/text/themed-text'
import { DoneMark } from './done-mark'
import { SetupPage } from './setup-page'
import { useSetupCheck } from './use-setup-check'

/** Undefined while nobody knows yet whether the step is done. */
type Status = keyof typeof looks | undefined

/**
 * The keys are also the words shown and read out for a status, so rewording one changes the
 * screen. The appended `80` is the alpha channel, about half opaque, and needs colors written as
 * six-digit hex.
 */
const looks = {
  Completed: { mark: Colors.primary, line: `${Colors.primary}80`, text: Colors.success },
  Skipped: { mark: Colors.warning, line: `${Colors.warning}80`, text: Colors.warningDark },
  'Not started': { mark: undefined, line: Colors.borderLight, text: Colors.textSecondary },
}

/** Takes her step by step from an empty account to the first booking. */
export function SetupGuide() {
  const userId = useUserId()
  useSetupCheck(userId)
  const { done, notes, error, refetch } = useSetupProgress(userId)

  // Done wins over skipped, so a step that she skipped and later completed reads "Completed". A
  // skipped step can be shown before the progress is known. The last line gives "Not started" for
  // an empty `done` too, as an empty array is truthy, and undefined only while `done` is missing.
  const statusOf = (id: string): Status => {
    if (done?.some(one => one === id)) return 'Completed'
    if (notes?.skipped.includes(id)) return 'Skipped'
    return done && 'Not started'
  }

  // The failure is shown only without any progress to draw. If a later refresh fails, the earlier
  // statuses stay.
  return (
    <SetupPage
      title="Let's set up your business"
      text="Complete these steps to get started"
      tasks={setupTasks.map((task, place) => (
        <Step key={task.id} {...task} status={statusOf(task.id)} isLast={place === setupTasks.length - 1} />
      ))}
    >
      <View style={styles.divider} />
      {!done && error && (
        <View style={styles.failed}>
          <ThemedText type="paragraph">Your progress could not be loaded.</ThemedText>
          <Button label="Try again" kind="secondary" onPress={refetch} />
        </View>
      )}
    </SetupPage>
  )
}

type StepProps = (typeof setupTasks)[number] & { status: Status; isLast: boolean }

function Step({ title, icon, route, status, isLast }: StepProps) {
  // An unknown status borrows the look of "Not started" but isn't named: the label leaves it out,
  // and a space holds the height of its line so that the card doesn't grow when the status
  // arrives.
  const look = looks[status ?? 'Not started']
  const isSkipped = status === 'Skipped'
  return (
    <View style={styles.step}>
      <View style={styles.timeline}>
        <DoneMark color={look.mark} />
        {!isLast && <View style={[styles.line, { backgroundColor: look.line }]} />}
      </View>
      <Pressable
        label={[title, status].filter(Boolean).join(', ')}
        haptic
        onPress={() => openPath(route)}
        style={[styles.card, isSkipped && styles.skippedCard]}
      >
        <IconTile style={isSkipped ? styles.skippedTile : styles.tile}>
          <Feather name={icon} size={20} color={isSkipped ? Colors.warningDark : Colors.primary} />
        </IconTile>
        <View style={styles.texts}>
          <ThemedText type="defaultSemiBold" style={isSkipped && { color: look.text }}>
            {title}
          </ThemedText>
          <ThemedText type="small" style={{ color: look.text }}>
            {status ?? ' '}
          </ThemedText>
        </View>
        <Feather name="chevron-right" size={20} color={Colors.iconLight} />
      </Pressable>
    </View>
  )
}

/**
 * The 22 above the mark and the -22 below the line belong together: the line crosses the next
 * row's top padding to meet its mark. The transparent border keeps a card the same size when
 * skipping colors it.
 */
const styles = StyleSheet.create({
  divider: { height: 1, marginBottom: spacing.l, backgroundColor: Colors.borderLight },
  failed: { gap: spacing.m, marginBottom: spacing.l },
  step: { flexDirection: 'row', gap: spacing.m },
  timeline: { alignItems: 'center', paddingTop: 22 },
  // Reaches down to the mark of the next step.
  line: { flexGrow: 1, width: 2, marginBottom: -22 },
  card: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    marginBottom: spacing.m,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.l,
    backgroundColor: Colors.cardHighlight,
  },
  skippedCard: { borderColor: Colors.warning },
  tile: { backgroundColor: Colors.highlight },
  skippedTile: { backgroundColor: Colors.warningLight },
  texts: { flex: 1, gap: 2 },
})
