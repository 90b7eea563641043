import { getDefaultSectionColor, getDefaultServiceColor } from '@/utils/appointment-colors'
import { dropEntries } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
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
