/*
 * Lays out the 24 pressable hours of a day and turns a press into a proposed booking. A press goes
 * straight to `book`, unless a break touches that hour; then the tap is kept in `question` until
 * she decides. `book` moves the start past visits in the way, marks the time in the column and
 * reports date and time through `onAddAppointment`. The mark lives in `useSelection`, which
 * removes it some time after the event `appointmentModalClosed`.
 */
import { format } from 'date-fns/format'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'
import { openPath } from '@/actions/open-path'
import { eventEmitter } from '@/actions/schedule-events'
import { Colors } from '@/constants/colors'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { formatDateForDB, formatDay, formatDisplayHour } from '@/utils/dates'
import { minutesOn } from '@/utils/overlaps'
import { playMediumImpact } from '../../ui/motion/haptics'
import type { ScheduleViewProps } from '../schedule-view'
import { BreakTimeModal } from './break-time-modal'
import { freeLength, hoursOfDay, momentOf, placeOf, proposeStart, type Span, touchesHour } from './hours'
import { TimeSlot } from './time-slot'

type Props = {
  day: string
  hourHeight: number
  appointments: AppointmentRecord[]
  breaks: (Span & { label: string })[]
  isOutside(hour: number): boolean
  /** True while we don't know yet which times are free. */
  disabled: boolean
  onAddAppointment: ScheduleViewProps['onAddAppointment']
}

/** Where she pressed: the hour, and how far down in it, from 0 to 1. */
type Tap = { hour: number; part: number }

const hoursScreen = '/main/dashboard/customize-profile/hours'

/** The hours of a day. Pressing one books there, and pressing a break asks first. */
export function HourSlots({ day, hourHeight, appointments, breaks, onAddAppointment, ...look }: Props) {
  const [selection, select] = useSelection()
  const [question, setQuestion] = useState<Tap & { breakLabel: string }>()
  const weekday = formatDay(day, 'EEEE')

  // A press at 0.6 of hour 10 asks for 10:30, or minute 630. If a visit lasts from 10:00 to 10:45,
  // the start moves to 645, and with nothing booked after it the mark ends at 705.
  const book = ({ hour, part }: Tap) => {
    const taken = appointments.map(one => minutesOn(day, one))
    const start = proposeStart(hour * 60 + (part < 0.5 ? 0 : 30), taken)
    select({ hour, start, end: start + freeLength(start, taken) })
    // The start may have moved past midnight: minute 1470 is 00:30 on the next day. The date is
    // therefore taken from the moment and not from `day`.
    const moment = momentOf(day, start)
    onAddAppointment(formatDateForDB(moment), format(moment, 'HH:mm'))
  }
  const press = (tap: Tap) => {
    // `hour` is the hour she pressed, even if the start has moved out of it. Pressing it again
    // does nothing until its mark is gone.
    if (selection?.hour === tap.hour) return
    playMediumImpact()
    // The whole hour counts, not the spot she hit: a break from 12:30 to 13:00 also catches a
    // press at 12:10.
    const here = breaks.find(one => touchesHour(one, tap.hour))
    if (here) setQuestion({ ...tap, breakLabel: here.label })
    else book(tap)
  }
  const editBreak = () => {
    setQuestion(undefined)
    openPath(hoursScreen, { params: { day: weekday } })
  }

  // The mark is left out when the start has moved out of the pressed hour, such as from 10:30 to
  // 11:15.
  return (
    <>
      {hoursOfDay.map(hour => (
        <TimeSlot
          key={hour}
          label={`Book ${weekday} at ${formatDisplayHour(`${hour}`)}`}
          height={hourHeight}
          isOutside={look.isOutside(hour)}
          disabled={look.disabled}
          onPick={part => press({ hour, part })}
        />
      ))}
      {selection && Math.floor(selection.start / 60) === selection.hour && (
        <Animated.View
          style={[styles.selection, placeOf(selection, hourHeight), selection.isOver && styles.fading]}
        />
      )}
      {question && (
        <BreakTimeModal
          breakLabel={question.breakLabel}
          onClose={() => setQuestion(undefined)}
          onEditBreak={editBreak}
          onScheduleAnyway={() => {
            setQuestion(undefined)
            book(question)
          }}
        />
      )}
    </>
  )
}

type Selection = Span & { hour: number; isOver?: boolean }

/**
 * The timer waits for the sum, 800 ms, so that the mark isn't removed before its fade has ended.
 */
const fadeMs = { delay: 500, duration: 300 }

/** The time she is booking. It stays marked while the sheet is open, and fades once she is back. */
function useSelection() {
  const [selection, setSelection] = useState<Selection>()
  const isOver = selection?.isOver
  useEffect(() => {
    const listener = eventEmitter.addListener('appointmentModalClosed', () =>
      setSelection(now => now && { ...now, isOver: true }),
    )
    return () => listener.remove()
  }, [])
  // This depends on `isOver` alone. A new booking during the fade comes without it, so the cleanup
  // stops the old timer before it can remove the new mark.
  useEffect(() => {
    if (!isOver) return
    const timer = setTimeout(() => setSelection(undefined), fadeMs.delay + fadeMs.duration)
    return () => clearTimeout(timer)
  }, [isOver])
  return [selection, setSelection] as const
}

/**
 * The mark is a sibling of the breaks and blocks that the column draws after it. Its `zIndex`
 * lifts it above those that have none.
 */
const styles = StyleSheet.create({
  selection: {
    position: 'absolute',
    zIndex: 1,
    left: 0,
    right: 0,
    borderWidth: 2,
    borderRadius: 4,
    borderColor: Colors.primary,
    backgroundColor: `${Colors.primary}40`,
    boxShadow: `0 0 4px ${Colors.primary}80`,
    pointerEvents: 'none',
  },
  fading: {
    opacity: 0,
    transitionProperty: 'opacity',
    transitionDelay: `${fadeMs.delay}ms`,
    transitionDuration: `${fadeMs.duration}ms`,
  },
})
