import { writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { MenuSectionRecord } from './menu'
import { setMenuOrder } from './order'

const operation = operationsOf('servicesBackend')

/** The menu has one section of each reserved name; it is made when it is first needed. */
async function reservedSection(
  user_id: string,
  section: { name: 'General' | 'Packages' | 'Memberships'; order_number?: number },
) {
  const find = () =>
    supabase
      .from('service_sections')
      .select('menu_id')
      .eq('user_id', user_id)
      .eq('name', section.name)
      .maybeSingle()
      .throwOnError()

  const { data: found } = await find()
  if (found) return { menu_id: found.menu_id, created: false }

  try {
    const { data: made } = await supabase
      .from('service_sections')
      .insert({ ...section, user_id })
      .select('menu_id')
      .single()
      .throwOnError()
    return { menu_id: made.menu_id, created: true }
  } catch (error) {
    // Another screen may have made it in the meantime, and the database refuses a second one.
    const { data: other } = await find()
    if (other) return { menu_id: other.menu_id, created: false }
    throw error
  }
}

/** Holds the services without a section of their own. */
export const ensureGeneralSection = (userId: string) =>
  operation('ensureGeneralSection', { userId }, () =>
    reservedSection(userId, { name: 'General', order_number: 0 }),
  )

export const migrateServicesToGeneralSection = (userId: string, menuId: number) =>
  operation('migrateServicesToGeneralSection', { userId }, async () => {
    await supabase
      .from('services')
      .update({ menu_id: menuId })
      .eq('user_id', userId)
      .is('menu_id', null)
      .throwOnError()
    return true
  })

/** The same key again renames the section that the first call made. */
export const addSections = (
  userId: string,
  sections: { name: string; draft_key: string }[],
): Promise<MenuSectionRecord[]> =>
  operation('addSections', { userId }, async () => {
    const { data } = await supabase
      .from('service_sections')
      .upsert(
        sections.map(section => ({ ...section, user_id: userId })),
        { onConflict: 'user_id,draft_key' },
      )
      .select('menu_id, name, order_number, draft_key')
      .throwOnError()
    return data
  })

/** Its services stay, without a section. */
export const deleteSection = (userId: string, menuId: number) =>
  operation('deleteSection', { userId, menuId }, async () => {
    await supabase
      .from('service_sections')
      .delete()
      .eq('menu_id', menuId)
      .eq('user_id', userId)
      .throwOnError()
  })

export const renameSection = (userId: string, menuId: number, name: string) =>
  operation('renameSection', { userId, menuId }, async () => {
    await supabase
      .from('service_sections')
      .update({ name })
      .eq('menu_id', menuId)
      .eq('user_id', userId)
      .select('menu_id')
      .single()
      .throwOnError()
  })

/** One part of the menu: a section with its services, or all packages, plans or add-ons. */
export type MenuBlock = {
  /** That of the section; the other three have fixed ones below zero. */
  menu_id: number
  title: string
  type: 'services' | 'packages' | 'memberships' | 'addOns'
}

/**
 * Numbers the sections and the plans, as her public page shows them too. The places of packages and add-ons are known
 * on this phone only.
 */
export const saveBlockOrder = (userId: string, blocks: MenuBlock[]) =>
  operation('saveBlockOrder', { userId }, async () => {
    const numbered = blocks.filter(({ type }) => type === 'services' || type === 'memberships')
    const ids = await Promise.all(
      numbered.map(async ({ type, menu_id }) =>
        type === 'services' ? menu_id : (await reservedSection(userId, { name: 'Memberships' })).menu_id,
      ),
    )
    // Services may have come into the section that keeps the place of the plans.
    const places = new Map(ids.map((id, place) => [id, place + 1]))
    await setMenuOrder(userId, 'sections', [...places])
    await writeEntry(
      'sectionOrder',
      blocks.map(({ menu_id, title, type }) => ({ menu_id, title, type })),
    )
  })

/** The section for a new package: where her packages are already, else the one named "Packages". */
export const getPackagesSectionId = (userId: string): Promise<number> =>
  operation('getPackagesSectionId', { userId }, async () => {
    const { data: filed } = await supabase
      .from('packages')
      .select('menu_id')
      .eq('user_id', userId)
      .not('menu_id', 'is', null)
      .limit(1)
      .maybeSingle()
      .throwOnError()
    return filed?.menu_id ?? (await reservedSection(userId, { name: 'Packages' })).menu_id
  })

/** Brings all her packages into the section named "Packages". */
export const updatePackagesMenuId = (userId: string) =>
  operation('updatePackagesMenuId', { userId }, async () => {
    const { menu_id } = await reservedSection(userId, { name: 'Packages' })
    await supabase.from('packages').update({ menu_id }).eq('user_id', userId).throwOnError()
    return true
  })
