import type { ComponentType } from 'react'
import type { FeatherName } from '../ui/buttons/button'
import { DayView } from './day/day-view'
import { ToDoList } from './list/to-do-list'
import { MonthView } from './month/month-view'
import type { ScheduleViewName, ScheduleViewProps } from './schedule-view'
import { WeekView } from './week/week-view'

type Entry = {
  name: ScheduleViewName
  title: string
  icon: FeatherName
  View: ComponentType<ScheduleViewProps>
}

/** In the order of the menu. */
export const scheduleViews: [Entry, ...Entry[]] = [
  { name: 'list', title: 'Schedule', icon: 'list', View: ToDoList },
  { name: 'day', title: 'Day View', icon: 'square', View: DayView },
  { name: 'week', title: 'Week View', icon: 'columns', View: WeekView },
  { name: 'month', title: 'Month View', icon: 'grid', View: MonthView },
]
