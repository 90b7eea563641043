export type AppointmentColor = {
  id: number
  name: string
  background: string
  /** For text on any of the others. Stands out from them by at least 4.5:1. */
  text: string
  gradient: readonly [string, string]
}

const color = (
  id: number,
  name: string,
  background: string,
  text: string,
  end: string,
): AppointmentColor => ({
  id,
  name,
  background,
  text,
  gradient: [background, end],
})

const skyBlue = color(1, 'Sky Blue', '#D4E6FF', '#35587D', '#AAD2F8')

/** The colours that `appointment_color` refers to. An id is the colour's place in this list, counted from 1. */
export const APPOINTMENT_COLORS: readonly AppointmentColor[] = [
  skyBlue,
  color(2, 'Lavender', '#DBE2FC', '#415092', '#BCC9FF'),
  color(3, 'Periwinkle', '#CFDEF9', '#3A4A6A', '#97BCFF'),
  color(4, 'Lilac', '#F0D9FF', '#7239AB', '#E6C0FF'),
  color(5, 'Blush Pink', '#FDDAFD', '#8F3789', '#FCC3FC'),
  color(6, 'Mint', '#D2EAE0', '#314F44', '#99C3B3'),
  color(7, 'Seafoam', '#D4E7ED', '#39535D', '#A3C9D7'),
  color(8, 'Sand', '#ECE4DD', '#675F54', '#E5DCD3'),
]

/** The ids in the order in which new services and sections get them. */
const DEFAULT_COLOR_ORDER = [1, 3, 2, 4, 5, 6, 7, 8] as const

export const getDefaultColorId = (index: number): number =>
  DEFAULT_COLOR_ORDER[index % DEFAULT_COLOR_ORDER.length] ?? skyBlue.id

/** Null means the services without a section. */
export const getDefaultSectionColor = (index: number | null): number => getDefaultColorId(index ?? 0)

export const getDefaultServiceColor = getDefaultColorId

export const getColorById = (id: number | null | undefined): AppointmentColor =>
  APPOINTMENT_COLORS.find(one => one.id === id) ?? skyBlue

/** Follows the order of the table, not the default order. */
export const getColorBySection = (index: number): AppointmentColor =>
  APPOINTMENT_COLORS[index % APPOINTMENT_COLORS.length] ?? skyBlue
