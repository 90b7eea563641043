import { getDefaultSectionColor, getDefaultServiceColor } from '@/utils/appointment-colors'
import { isRecord } from '@/utils/records'
import { dropEntries, readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { inBatches } from '../backend/paging'
import { type Row, supabase } from '../backend/supabase'
import type { Database } from '../database.types'
import { addServiceToCache } from './cache'

const operation = operationsOf('servicesBackend')

type NewService = Omit<
  Database['api']['Tables']['services']['Insert'],
  'user_id' | 'school' | 'appointment_color'
>

/** Each new service gets the next colour. */
export const addService = (userId: string, service: NewService) =>
  operation('addService', { userId }, async () => {
    const { count } = await supabase
      .from('services')
      .select('*', { count: 'exact', head: true })
      .eq('user_id', userId)
      .throwOnError()
    const appointment_color = getDefaultServiceColor(count ?? 0)
    const { data } = await supabase
      .from('services')
      .insert({ ...service, user_id: userId, school: null, appointment_color })
      .select()
      .single()
      .throwOnError()
    await addServiceToCache(data)
    return { data, error: null }
  })

/** Stands for the one section of all packages; its default colour is the last one. */
const packagesSection = 999999

/** Gives every service and package its default colour: that of its section, or the next one in turn. */
export const resetColorsToDefault = (userId: string, useSectionColor = true) =>
  operation('resetColorsToDefault', { userId }, async () => {
    const [{ data: services }, { data: packages }] = await Promise.all([
      supabase.from('services').select('*').eq('user_id', userId).order('service_id').throwOnError(),
      supabase.from('packages').select('*').eq('user_id', userId).order('package_id').throwOnError(),
    ])
    const colorOf = (menuId: number | null, place: number) =>
      useSectionColor ? getDefaultSectionColor(menuId) : getDefaultServiceColor(place)
    const newServices = services.map((service, place) => ({
      ...service,
      appointment_color: colorOf(service.menu_id, place),
      use_section_color: useSectionColor,
    }))
    const newPackages = packages.map((one, place) => ({
      ...one,
      appointment_color: colorOf(packagesSection, place),
    }))

    // One statement for each table: either all of its colours change or none.
    await Promise.all([
      supabase.from('services').upsert(newServices).throwOnError(),
      supabase.from('packages').upsert(newPackages).throwOnError(),
    ])
    await dropEntries(['appointmentServiceColors', 'services', 'packages'])

    // The colour settings show one list, in which a package is a service whose id begins with "pkg_".
    const packagesAsServices = newPackages.map(({ package_id, name, appointment_color }) => ({
      service_id: `pkg_${package_id}`,
      name,
      appointment_color,
      use_section_color: useSectionColor,
      menu_id: useSectionColor ? packagesSection : null,
    }))
    return { error: null, success: true, services: [...newServices, ...packagesAsServices] }
  })

/** An entry of the menu in the colour settings: the id of a service, or "pkg_" and that of a package. */
export type ColorKey = string

const packagePrefix = 'pkg_'

export const packageKey = (packageId: number): ColorKey => packagePrefix + packageId

/** In which colour the schedule draws what is booked, and whether that is the one of its section. */
export type Coloring = Partial<Pick<Row<'services'>, 'appointment_color' | 'use_section_color'>>

/** What isn't given stays as it is stored. */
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

/** Gives the services their default colours. Packages are left without one, and take the first. */
export const resetColors = (userId: string, bySection: boolean): Promise<void> =>
  operation('resetColors', { userId }, async () => {
    await resetColorsToDefault(userId, bySection)
    await supabase
      .from('packages')
      .update({ appointment_color: null, use_section_color: bySection })
      .eq('user_id', userId)
      .throwOnError()
  })

const modeEntry = 'appointmentColorMode'
const choicesEntry = 'appointmentServiceColors'

export type ColorSettings = {
  /** She gives a colour to whole sections, not to single services. */
  bySection: boolean
  /** Colour ids that she has chosen and not saved yet. */
  choices: Record<ColorKey, number>
}

/** What this phone knows of how she chooses her colours. */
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
