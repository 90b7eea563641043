/*
 * Joins the menu with the colour settings into rows, and offers the actions that change them.
 * `recolor` and `reset` carry changes out and report an outcome, while `changeColorSettings` edits
 * the kept settings: the mode, and `choices`, a map from colour key to colour id. Picks in
 * `choices` cover the colours of the menu in service mode only.
 */
import { useQuery } from '@tanstack/react-query'
import { changeColorSettings, colorSettingsQuery, useRecolor } from '@/hooks/data/color-settings'
import { useMenu } from '@/hooks/data/menu'
import { useUserId } from '@/hooks/data/user'
import { showAlert } from '@/platform/alert'
import type { ColorKey } from '@/services/menu/colors'
import { APPOINTMENT_COLORS } from '@/utils/appointment-colors'
import type { Outcome } from '@/utils/outcome'
import { type ColorRow, colorRows } from './color-rows'

/**
 * The colours of her appointments. Colours of sections are saved as she chooses them, those of single services all
 * together. Until then, this phone keeps them.
 */
export function useColors() {
  const userId = useUserId()
  const { menu, error, refetch } = useMenu()
  const { data: settings } = useQuery(colorSettingsQuery(userId))
  const { recolor, reset } = useRecolor()
  // These defaults only bridge the time until the settings are read; `rows` stays undefined for as
  // long.
  const { bySection, choices } = settings ?? { bySection: false, choices: {} }

  const without = (keys: ColorKey[]) =>
    Object.fromEntries(Object.entries(choices).filter(([key]) => !keys.includes(key)))

  return {
    rows:
      menu && settings
        ? colorRows(menu, bySection).map(row => ({
            ...row,
            colorId: (bySection ? undefined : choices[row.keys[0] ?? '']) ?? row.colorId,
          }))
        : undefined,
    bySection,
    error,
    refetch,

    async setBySection(use_section_color: boolean) {
      if (!menu || use_section_color === bySection) return
      // The mode changes before the request so that the tabs react at once, and line by line the
      // old value is put back if the request doesn't succeed.
      changeColorSettings(userId, { bySection: use_section_color })
      const keys = colorRows(menu, false).flatMap(row => row.keys)
      const outcome = await recolor(
        [{ keys, coloring: { use_section_color } }],
        'Failed to update color mode.',
      )
      if (outcome !== 'saved') changeColorSettings(userId, { bySection })
    },

    async choose({ keys }: ColorRow, appointment_color: number) {
      if (!bySection) {
        const chosen = Object.fromEntries(keys.map(key => [key, appointment_color]))
        return changeColorSettings(userId, { choices: { ...choices, ...chosen } })
      }
      const coloring = { appointment_color, use_section_color: true }
      const outcome = await recolor([{ keys, coloring }], 'Failed to update section colors.')
      // Drops older picks for single services in this section. Otherwise they would hide the new
      // colour in service mode and be sent with the next save.
      if (outcome === 'saved') changeColorSettings(userId, { choices: without(keys) })
    },

    async saveChoices(): Promise<Outcome> {
      // Groups the picks by colour, so that each colour is sent once: picks of 3, 3 and 5 become
      // one entry with two keys and one with a single key.
      const colored = APPOINTMENT_COLORS.map(({ id }) => ({
        keys: Object.keys(choices).filter(key => choices[key] === id),
        coloring: { appointment_color: id, use_section_color: false },
      })).filter(({ keys }) => keys.length > 0)
      if (!colored.length) return 'saved'
      const outcome = await recolor(colored, 'Failed to save color settings.')
      if (outcome === 'saved') changeColorSettings(userId, { choices: {} })
      return outcome
    },

    async reset() {
      if ((await reset(bySection)) !== 'saved') return
      changeColorSettings(userId, { choices: {} })
      showAlert('Success', 'Colors have been reset to default.')
    },
  }
}
