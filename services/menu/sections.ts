import { isRecord } from '@/utils/records'
import { readEntry, writeEntry } from '../backend/device-store'
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'
import type { MenuSectionRecord } from './menu'
import { setMenuOrder } from './order'

const operation = operationsOf('servicesBackend')

/** Finds the section with this reserved name, or adds it when it is first needed. */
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
    // Another screen may have added it meanwhile, and the database refuses a second one.
    const { data: other } = await find()
    if (other) return { menu_id: other.menu_id, created: false }
    throw error
  }
}

/** "General" holds the services that are in no other section. */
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

/** Calling it again with the same key renames that section instead of adding another. */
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

/** Its services stay, but without a section. */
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

/** One part of the menu: a section with its services, or all packages, all plans or all add-ons. */
export type MenuBlock = {
  /** The id of the section. The other three have fixed negative ids. */
  menu_id: number
  title: string
  type: 'services' | 'packages' | 'memberships' | 'addOns'
}

/**
 * Saves the order of the sections and plans, which her public page shows too. Only this phone knows the places of the
 * packages and add-ons.
 */
export const saveBlockOrder = (userId: string, blocks: MenuBlock[]) =>
  operation('saveBlockOrder', { userId }, async () => {
    const numbered = blocks.filter(({ type }) => type === 'services' || type === 'memberships')
    const ids = await Promise.all(
      numbered.map(async ({ type, menu_id }) =>
        type === 'services' ? menu_id : (await reservedSection(userId, { name: 'Memberships' })).menu_id,
      ),
    )
    // The section that keeps the place of the plans may hold services too, and then appears twice.
    const places = new Map(ids.map((id, place) => [id, place + 1]))
    await setMenuOrder(userId, 'sections', [...places])
    await writeEntry(
      'sectionOrder',
      blocks.map(({ menu_id, title, type }) => ({
        menu_id,
        title,
        type: type === 'addOns' ? 'addons' : type,
      })),
    )
  })

/** The order in which she has dragged the blocks of her menu. Only this phone knows it. */
export async function readBlockOrder(): Promise<number[]> {
  const blocks = await readEntry('sectionOrder')
  if (!Array.isArray(blocks)) return []
  return blocks.map(block => isRecord(block) && block.menu_id).filter(id => typeof id === 'number')
}

/** New packages go where her packages already are, or else into the section "Packages". */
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
