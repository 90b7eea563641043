import type { TemplateId } from '@/constants/page/templates'
import { type DayHours, formatShortSpan, openPeriods } from '@/utils/weekly-hours'

/** The lines that a template shows for a weekday. Two of the templates leave out her breaks. */
export function formatHours(day: DayHours | null | undefined, template: TemplateId): string[] {
  const isDetailed = template === 'default' || template === 'editorial'
  if (!day) return [isDetailed ? 'Closed' : 'CLOSED']
  return (isDetailed ? openPeriods(day) : [day]).map(formatShortSpan)
}
