/*
 * Sends new places for one kind of menu item to the database function `set_menu_order` in a single
 * call, with `tables` turning the caller's list name into the table name passed as `p_kind`.
 */
import { operationsOf } from '../backend/operation'
import { supabase } from '../backend/supabase'

const tables = {
  sections: 'service_sections',
  services: 'services',
  packages: 'packages',
  memberships: 'subscription_memberships',
  addOns: 'add_ons',
  forms: 'forms',
  questions: 'form_questions',
  links: 'links',
}

const operation = operationsOf('servicesBackend')

/** Saves all new places or none. */
export const setMenuOrder = (
  userId: string,
  list: keyof typeof tables,
  places: [id: string | number, orderNumber: number][],
): Promise<void> =>
  operation('setMenuOrder', { userId, list }, async () => {
    // Ids and numbers travel as two arrays matched by position: `[[7, 1], [9, 2]]` becomes `['7',
    // '9']` and `[1, 2]`.
    await supabase
      .rpc('set_menu_order', {
        p_kind: tables[list],
        p_ids: places.map(([id]) => String(id)),
        p_numbers: places.map(([, orderNumber]) => orderNumber),
      })
      .throwOnError()
  })
