import {
  APPOINTMENT_COLORS,
  getDefaultSectionColor,
  getDefaultServiceColor,
} from '@/utils/appointment-colors'
import { isRecord } from '@/utils/records'
import { dropEntries, readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { inBatches, readAllPages } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'

const operation = operationsOf('servicesBackend')

/** The id of a service as text, or "pkg_" and the id of a package. */
export type ColorKey = string

const packagePrefix = 'pkg_'

export const packageKey = (packageId: number): ColorKey => packagePrefix + packageId

/** The colour of a service or package in the schedule, and whether its whole section has the same. */
export type Coloring = Partial<Pick<Row<'services'>, 'appointment_color' | 'use_section_color'>>

/** Fields that aren't given stay as they are. */
export const colorEntries = (userId: string, keys: ColorKey[], coloring: Coloring): Promise<void> =>
  operation('colorEntries', { userId, entryCount: keys.length }, async () => {
    const idsOf = (isPackage: boolean) =>
      inBatches(keys.filter(key => key.startsWith(packagePrefix) === isPackage)).map(batch =>
        batch.map(key => Number(key.replace(packagePrefix, ''))),
      )
    const update = (table: 'services' | 'packages') =>
      supabase.from(table).update(coloring).eq('user_id', userId)
    await Promise.all([
      ...idsOf(false).map(ids => update('services').in('service_id', ids).throwOnError()),
      ...idsOf(true).map(ids => update('packages').in('package_id', ids).throwOnError()),
    ])
  })

/**
 * Gives the services their default colours, by section or simply in turn. Packages lose theirs. If this fails, some may
 * have their new colour already, and another try completes it.
 */
export const resetColors = (userId: string, bySection: boolean): Promise<void> =>
  operation('resetColors', { userId }, async () => {
    const services = await readAllPages((from, to) =>
      supabase
        .from('services')
        .select('service_id, menu_id')
        .eq('user_id', userId)
        .order('service_id')
        .range(from, to)
        .throwOnError(),
    )
    const colors = services.map(({ menu_id }, place) =>
      bySection ? getDefaultSectionColor(menu_id) : getDefaultServiceColor(place),
    )
    await Promise.all([
      ...APPOINTMENT_COLORS.map(({ id }) => {
        const keys = services.filter((_, place) => colors[place] === id).map(one => String(one.service_id))
        return colorEntries(userId, keys, { appointment_color: id, use_section_color: bySection })
      }),
      supabase
        .from('packages')
        .update({ appointment_color: null, use_section_color: bySection })
        .eq('user_id', userId)
        .throwOnError(),
    ])
    await dropEntries([choicesEntry])
  })

const modeEntry = 'appointmentColorMode'
const choicesEntry = 'appointmentServiceColors'

export type ColorSettings = {
  /** She chooses colours for whole sections instead of single services. */
  bySection: boolean
  /** The colours that she has chosen but not saved yet. */
  choices: Record<ColorKey, number>
}

/** These settings exist on this phone only. */
export async function readColorSettings(): Promise<ColorSettings> {
  const [bySection, stored] = await Promise.all([readEntry(modeEntry), readEntry(choicesEntry)])
  const choices = Object.entries(isRecord(stored) ? stored : {}).flatMap(([key, one]) =>
    isRecord(one) && typeof one.appointment_color === 'number' ? [[key, one.appointment_color]] : [],
  )
  return { bySection: bySection === true, choices: Object.fromEntries(choices) }
}

export async function keepColorSettings({ bySection, choices }: ColorSettings): Promise<void> {
  await writeEntry(modeEntry, bySection)
  const unsaved = Object.entries(choices).map(([key, appointment_color]) => [
    key,
    { appointment_color, use_section_color: false },
  ])
  if (unsaved.length) await writeEntry(choicesEntry, Object.fromEntries(unsaved))
  else await dropEntries([choicesEntry])
}
