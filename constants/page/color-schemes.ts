/*
 * Gathers the solid, gradient, glam and editorial schemes into one map when the module loads, so
 * that a lookup by id needn't know which list a scheme comes from.
 */
import { ensureWallpaperFields, type Palette } from '@/utils/page/palette'
import { gradientColorSchemes } from './gradient-schemes'
import { lightScheme } from './light-scheme'
import { solidColorSchemes } from './solid-schemes'
import { editorialColorSchemes, glamColorSchemes } from './template-schemes'

/** All schemes by their ids, which stored designs name. */
export const colorSchemes: ReadonlyMap<string, Readonly<Palette>> = new Map(
  [...solidColorSchemes, ...gradientColorSchemes, ...glamColorSchemes, ...editorialColorSchemes].map(
    ([id, scheme]) => [id, ensureWallpaperFields(scheme)],
  ),
)

/** An id that names no scheme gives "light". */
export const getColorSchemeById = (id: string | null | undefined): Palette => ({
  ...(colorSchemes.get(id ?? '') ?? ensureWallpaperFields(lightScheme)),
})

/**
 * A solid scheme's own name wins: "japanese-maple" gives "Maple". An id without one is spelled
 * out, as "soft-rose" to "Soft Rose".
 */
export const getDisplayNameFromId = (id: string): string =>
  solidColorSchemes.get(id)?.name ??
  id
    .split('-')
    .map(word => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ')
