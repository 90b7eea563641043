/*
 * Ties each view's name to its title, icon and component, so that the menu and Schedule work from
 * one list. The list's type demands a first entry, which lets Schedule fall back on it when no
 * name matches.
 */
import type MaterialIcons from '@expo/vector-icons/MaterialIcons'
import type { ComponentProps, ComponentType } from 'react'
import { DayView } from './day/day-view'
import { ToDoList } from './list/to-do-list'
import { MonthView } from './month/month-view'
import type { ScheduleViewName, ScheduleViewProps } from './schedule-view'
import { WeekView } from './week/week-view'

type Entry = {
  name: ScheduleViewName
  title: string
  icon: ComponentProps<typeof MaterialIcons>['name']
  /**
   * Schedule passes the same props to whichever component is current, so each must accept them
   * all.
   */
  View: ComponentType<ScheduleViewProps>
}

/** In the order of the menu. */
export const scheduleViews: [Entry, ...Entry[]] = [
  { name: 'list', title: 'Schedule', icon: 'view-agenda', View: ToDoList },
  { name: 'day', title: 'Day View', icon: 'today', View: DayView },
  { name: 'week', title: 'Week View', icon: 'calendar-view-week', View: WeekView },
  { name: 'month', title: 'Month View', icon: 'calendar-view-month', View: MonthView },
]
