import type { ComponentType } from 'react'
import type { FeatherName } from '../ui/button'
import { DayView } from './day/day-view'
import { ToDoList } from './list/to-do-list'
import type { ScheduleViewName, ScheduleViewProps } from './schedule-view'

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
]
