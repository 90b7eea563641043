/*
 * Holds the colour preferences in the query cache with a stored copy, and recolours services and
 * packages. Preferences are written to the cache first, and the merged result is what gets stored.
 * Recolouring goes through the menu's change instead, which pairs the requests with a function
 * that shows the same colours on the cached menu.
 */
import { queryOptions } from '@tanstack/react-query'
import {
  type Coloring,
  type ColorKey,
  type ColorSettings,
  colorEntries,
  keepColorSettings,
  packageKey,
  readColorSettings,
  resetColors,
} from '@/services/menu/colors'
import type { PackageRecord, ServiceRecord } from '@/services/menu/menu'
import type { Menu } from '@/services/menu/whole-menu'
import { useMenuChange } from './menu'
import { queryClient } from './query-client'
import { useUserId } from './user'

/** Whether she picks colours by section or by service, and her unsaved choices. Stored on this phone. */
export const colorSettingsQuery = (userId: string) =>
  queryOptions({
    queryKey: ['colorSettings', userId],
    queryFn: readColorSettings,
    staleTime: Number.POSITIVE_INFINITY,
  })

/**
 * Does nothing until the settings have been read: the updater then returns undefined, so there is
 * nothing to merge into or to store.
 */
export function changeColorSettings(userId: string, changes: Partial<ColorSettings>): void {
  const { queryKey } = colorSettingsQuery(userId)
  const settings = queryClient.setQueryData(queryKey, settings => settings && { ...settings, ...changes })
  if (settings) void keepColorSettings(settings)
}

export type ColoredEntry = ServiceRecord | PackageRecord

export const colorKeyOf = (entry: ColoredEntry): ColorKey =>
  'package_id' in entry ? packageKey(entry.package_id) : String(entry.service_id)

type Recoloring = { keys: ColorKey[]; coloring: Coloring }

/**
 * Sets fixed values rather than toggling, so running it again on its own result changes nothing,
 * as a pending change requires.
 */
function recolor(menu: Menu, { keys, coloring }: Recoloring): Menu {
  const inNewColor = <Entry extends ColoredEntry>(entry: Entry): Entry =>
    keys.includes(colorKeyOf(entry)) ? { ...entry, ...coloring } : entry
  return { ...menu, services: menu.services.map(inNewColor), packages: menu.packages.map(inNewColor) }
}

/** Changes the colours of services and packages, and with them the colours of booked appointments. */
export function useRecolor() {
  const userId = useUserId()
  const change = useMenuChange()
  return {
    recolor: (parts: Recoloring[], failure: string) =>
      change({
        // Sends one request per part, all at once. A single rejection fails the whole change,
        // though other parts may already be saved.
        save: () => Promise.all(parts.map(({ keys, coloring }) => colorEntries(userId, keys, coloring))),
        // Parts apply in order, so if two of them list the key "7", service 7 shows the colours of
        // the later one.
        apply: menu => parts.reduce(recolor, menu),
        failure,
        showsOnAppointments: true,
      }),
    reset: (bySection: boolean) =>
      change({
        save: () => resetColors(userId, bySection),
        // The colours after a reset aren't worked out here, so the old ones stay until the menu is
        // read again.
        apply: menu => menu,
        failure: 'Unable to reset colors.',
        showsOnAppointments: true,
      }),
  }
}
