import { router, useIsFocused, useLocalSearchParams, useNavigation } from 'expo-router'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { eventEmitter } from '@/actions/schedule-events'
import { Colors } from '@/constants/colors'
import { useMinute } from '@/hooks/use-minute'
import { useTimeZone } from '@/hooks/use-time-zone'
import { touches } from '@/platform/touches'
import type { AppointmentRecord } from '@/services/appointments/appointments'
import { formatDateForDB } from '@/utils/dates'
import { BookingConfirmation } from '../booking/booking-confirmation'
import { FadingOut } from '../ui/layers/fading-out'
import { openAppointment } from './appointment'
import { ColorSettings } from './colors/color-settings'
import { FloatingActionMenu } from './floating-action-menu'
import { useRebookingPrompts } from './rebooking-prompts'
import { RefreshBanner } from './refresh-banner'
import { useReminders } from './reminders'
import { ScheduleHeader } from './schedule-header'
import { readLink } from './schedule-link'
import { useShownDay } from './use-shown-day'
import { useUpdates } from './use-updates'
import { ViewMenu } from './view-menu'
import { scheduleViews } from './views'

const editBlockedTime = (editingVacation?: number) =>
  router.navigate({
    pathname: '/main/(tabs)/to-do/appointment-modals/vacation-hours',
    params: { editingVacation },
  })

/** The to-do tab: one view of her calendar at a time, and what all of them share. */
export function Schedule() {
  const { top } = useSafeAreaInsets()
  const today = formatDateForDB(useMinute())
  const timeZone = useTimeZone()
  const { shown, show } = useShownDay(today)
  const { hasUpdates, refresh } = useUpdates()
  const [open, setOpen] = useState<'views' | 'colors' | 'plus' | { booked: AppointmentRecord }>()
  const close = () => setOpen(undefined)
  useReminders()
  useRebookingPrompts()

  // A new object each time, because the same moment may be asked for twice.
  const [wanted, setWanted] = useState<{ date: string; time: string; appointmentId?: string }>()
  useEffect(() => {
    if (!wanted) return
    const { date, time, appointmentId } = wanted
    // By now, the view that scrolls there has been drawn. A browser scrolls nothing that is covered, so the details come
    // last.
    eventEmitter.emit('scrollToAppointment', { date, time, animated: !appointmentId })
    if (appointmentId) openAppointment(appointmentId)
  }, [wanted])
  const showTime = (date: string, time: string, appointmentId?: string) => {
    show({ view: 'day', day: date })
    setWanted({ date, time, appointmentId })
  }

  /** Without a day, she goes on with a booking that she has begun, or begins one for today. */
  const addAppointment = (day?: string, time?: string) => {
    show({ day: day ?? today })
    router.navigate({
      pathname: '/main/(tabs)/to-do/appointment-modals/appointment-add',
      params: { initialDate: day, initialTime: time },
    })
  }

  const navigation = useNavigation()
  const link = readLink(useLocalSearchParams())
  const followLink = useEffectEvent(() => {
    if (!link) return
    // Otherwise the link would be followed again each time she comes back.
    const names = ['focusDate', 'focusTime', 'appointment', 'appointmentId', 'openAdd', 'initialDate']
    navigation.setParams(Object.fromEntries(names.map(name => [name, undefined])) as never)
    // A browser only clears the parameters while this screen is still the last one, so open others afterwards.
    setTimeout(() => {
      if (link.kind === 'add') {
        show({ view: 'day' })
        return addAppointment(link.day)
      }
      showTime(link.day, link.time, link.appointmentId)
    })
  })
  const isFocused = useIsFocused()
  const hasLink = link !== undefined
  useEffect(() => {
    if (!isFocused || !hasLink) return
    // While the app is starting, the address can't be changed yet.
    const timer = setTimeout(followLink)
    return () => clearTimeout(timer)
  }, [isFocused, hasLink])

  useEffect(() => {
    if (!isFocused) return
    eventEmitter.emit('appointmentModalClosed')
    return close
  }, [isFocused])

  const onBooked = useEffectEvent(({ appointment }: { appointment: AppointmentRecord }) => {
    showTime(appointment.date, appointment.start_time)
    setOpen({ booked: appointment })
  })
  useEffect(() => {
    const listener = eventEmitter.addListener('appointmentCreatedFromAdd', onBooked)
    return () => listener.remove()
  }, [])

  const goToToday = () => {
    show({ day: null })
    eventEmitter.emit('scrollToToday')
  }

  if (!shown) return null
  const { name, View: CurrentView } =
    scheduleViews.find(({ name }) => name === shown.view) ?? scheduleViews[0]
  const selectedDate = shown.day ?? today
  const showDay = (day: string) => show({ day })
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <ScheduleHeader
        today={today}
        selectedDate={selectedDate}
        onMenu={() => setOpen('views')}
        onToday={goToToday}
      />
      <View key={`${today} ${timeZone}`} style={styles.view}>
        <CurrentView
          selectedDate={selectedDate}
          onDateChange={showDay}
          onMonthChange={showDay}
          setCurrentView={view => {
            // The second tap on a date would otherwise book an hour of the day that it opens.
            touches.rest()
            show({ view })
          }}
          onAddAppointment={addAppointment}
          onEditVacationBlock={({ id }) => editBlockedTime(id)}
          onRefresh={refresh}
        />
      </View>
      {hasUpdates && <RefreshBanner onPress={refresh} />}
      <FloatingActionMenu
        isOpen={open === 'plus'}
        onToggle={isOpen => setOpen(isOpen ? 'plus' : undefined)}
        onBlockOutTime={() => editBlockedTime()}
        onChangeBusinessHours={() => router.navigate('/main/dashboard/customize-profile/hours')}
        onAddAppointment={() => addAppointment()}
      />
      <ViewMenu
        visible={open === 'views'}
        onClose={close}
        currentView={name}
        onViewChange={view => show({ view, ...(view === 'list' && { day: null }) })}
        onOpenColorSettings={() => setOpen('colors')}
      />
      <ColorSettings visible={open === 'colors'} onClose={close} />
      <FadingOut>
        {typeof open === 'object' && <BookingConfirmation appointment={open.booked} onClose={close} />}
      </FadingOut>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.background },
  view: { flex: 1 },
})
