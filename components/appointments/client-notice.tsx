/*
 * Draws the switch for telling the client about a change, and below it the state of each channel:
 * the contact details on file and the text messages. What it shows about the channels comes from
 * the `ClientNotice` passed in, and the one thing that flows back is the switch's new value,
 * through `setWanted`. Until the notice is judged, the switch is off and disabled and no channel
 * is shown.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing } from '@/constants/layout'
import type { FeatherName } from '../ui/buttons/button'
import { InfoTooltip } from '../ui/fields/info-tooltip'
import { Switch } from '../ui/fields/switch'
import { ThemedText } from '../ui/text/themed-text'
import type { ClientNotice } from './use-client-notice'

type Props = {
  notice: ClientNotice
  title: string
  description: string
  /** Why the switch can't be turned on. */
  impossible: string
}

/** Lets her choose whether the client is told about a change, and shows how the message can reach them. */
export function ClientNoticeSwitch({ notice, title, description, impossible }: Props) {
  const { isJudged, isPossible, isOn, setWanted } = notice
  // The channels appear when the switch is on, and also when telling the client is impossible,
  // because then they show what is missing. Once judged, they are hidden only if she could tell
  // the client but has the switch off.
  return (
    <View style={styles.notice}>
      <View style={styles.head}>
        <View style={styles.words}>
          <ThemedText type="defaultSemiBold">{title}</ThemedText>
          <ThemedText type="small">{description}</ThemedText>
          {isJudged && !isPossible && <ThemedText type="small">{impossible}</ThemedText>}
        </View>
        <Switch
          label={title}
          value={isJudged && isOn}
          disabled={!isJudged || !isPossible}
          onChange={setWanted}
        />
      </View>
      {isJudged && (isOn || !isPossible) && <Ways notice={notice} />}
    </View>
  )
}

/**
 * Shows at most one line about texts. Disabled texts come before the balance, since credits don't
 * help then, and an undefined `left` draws no line.
 */
function Ways({ notice: { hasEmail, hasPhone, kind, textsOff, left } }: { notice: ClientNotice }) {
  // With `left` at 1 the title reads "SMS Balance: 1 text" in the success look; at 0 it reads "0
  // texts" in the warning look. A `textsOff` other than 'all' names only the texts of this kind as
  // disabled.
  return (
    <>
      <View style={styles.cells}>
        <Contact name="Email" isThere={hasEmail} icon="mail" missing="an email address" />
        <Contact name="Phone" isThere={hasPhone} icon="phone-off" missing="a phone number" />
      </View>
      {textsOff ? (
        <Line
          look="error"
          icon="slash"
          iconColor={Colors.warning}
          title="Text notifications disabled"
          text={
            textsOff === 'all'
              ? 'Please enable SMS in Text Settings to send text updates.'
              : `${kind === 'reschedule' ? 'Reschedule' : 'Cancellation'} texts are disabled in SMS settings.`
          }
        />
      ) : left === undefined ? null : (
        <Line
          look={left > 0 ? 'success' : 'warning'}
          icon={left > 0 ? 'check-circle' : 'alert-triangle'}
          title={`SMS Balance: ${left} text${left === 1 ? '' : 's'}`}
          text={left > 0 ? `You have credits to send ${kind} texts.` : 'Add credits to notify by SMS.'}
        />
      )}
    </>
  )
}

/**
 * `icon` is shown only when the contact is missing, and `missing` carries its article because it
 * goes into the middle of a sentence.
 */
type ContactProps = { name: 'Email' | 'Phone'; isThere: boolean; icon: FeatherName; missing: string }

function Contact({ name, isThere, icon, missing }: ContactProps) {
  const look = isThere ? 'success' : 'warning'
  return (
    <View style={[styles.box, styles.cell, looks[look]]}>
      <Feather name={isThere ? 'check-circle' : icon} size={16} color={Colors[look]} />
      <View style={styles.words}>
        <View style={styles.name}>
          <ThemedText type="label" weight="600">
            {name}
          </ThemedText>
          {!isThere && <InfoTooltip text={`Your client does not have ${missing} on file.`} />}
        </View>
        <ThemedText type="small">{isThere ? 'On file' : `Missing ${name.toLowerCase()}`}</ThemedText>
      </View>
    </View>
  )
}

type LineProps = {
  look: keyof typeof looks
  icon: FeatherName
  iconColor?: string
  title: string
  text: string
}

/**
 * The icon takes the colour of the look unless `iconColor` is given, as for disabled texts, which
 * put a warning icon in an error box.
 */
const Line = ({ look, icon, iconColor = Colors[look], title, text }: LineProps) => (
  <View style={[styles.box, looks[look]]}>
    <Feather name={icon} size={16} color={iconColor} />
    <View style={styles.words}>
      <ThemedText type="label" weight="600">
        {title}
      </ThemedText>
      <ThemedText type="small">{text}</ThemedText>
    </View>
  </View>
)

/**
 * The keys double as names in `Colors`, where the icons get their colour, so a new look needs a
 * colour of the same name.
 */
const looks = StyleSheet.create({
  success: { borderColor: Colors.success, backgroundColor: Colors.successLight },
  warning: { borderColor: Colors.warning, backgroundColor: Colors.warningLight },
  error: { borderColor: Colors.error, backgroundColor: Colors.errorLight },
})

const styles = StyleSheet.create({
  notice: { gap: spacing.m },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  words: { flex: 1 },
  cells: { flexDirection: 'row', gap: spacing.s },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    padding: spacing.m,
    borderWidth: 1,
    borderRadius: radius.m,
  },
  cell: { flex: 1 },
  name: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
})
