/**
 * Defines the gradient themes for a profile and finds one by its number. A small builder turns
 * bare channel values into CSS colours, the list fixes the order of choice, and the lookup
 * searches that list. Ids don't follow the order: Sunset stands second with id 13, so an index
 * can't replace the lookup.
 */
export type ProfileTheme = {
  id: number
  name: string
  description: string
  /** Start and end of the gradient. */
  colors: readonly [string, string]
}

/**
 * Takes each colour as bare red, green and blue, since the opacity is added here: "117, 139, 253"
 * becomes "rgba(117, 139, 253, 0.8)".
 */
const theme = (id: number, name: string, description: string, from: string, to: string): ProfileTheme => ({
  id,
  name,
  description,
  colors: [`rgba(${from}, 0.8)`, `rgba(${to}, 0.8)`],
})

/**
 * The colour themes she can choose from, in this order. Never rename one: the page's colour schemes go by these
 * names.
 */
export const PROFILE_THEMES: readonly ProfileTheme[] = [
  theme(1, 'Orvi', 'Vibrant blue to soft sky gradient', '117, 139, 253', '230, 192, 255'),
  theme(13, 'Sunset', 'Warm pink and coral gradient', '253, 70, 133', '255, 157, 140'),
  theme(14, 'Mango', 'Vibrant orange to yellow gradient', '255, 112, 110', '255, 198, 117'),
  theme(4, 'Rose Quartz', 'Elegant mauve to rose gradient', '215, 134, 174', '255, 212, 220'),
  theme(5, 'Sky Blue', 'Serene blue gradient', '115, 159, 211', '189, 213, 245'),
  theme(6, 'Matcha', 'Calming sage to mint gradient', '86, 130, 82', '168, 195, 167'),
  theme(15, 'Neutral', 'Subtle beige to cream gradient', '188, 171, 153', '225, 213, 201'),
  theme(2, 'Moonstone', 'Elegant dark blueish grey gradient', '68, 84, 106', '108, 124, 146'),
  theme(3, 'Mocha', 'Rich mocha to warm brown gradient', '146, 97, 74', '200, 156, 131'),
  theme(7, 'Electric Dreams', 'Vibrant purple to cyan gradient', '111, 66, 255', '71, 203, 255'),
  theme(8, 'Blue Paradise', 'Electric sky to bright azure gradient', '41, 176, 255', '145, 231, 255'),
  theme(9, 'Ocean Breeze', 'Electric aqua to bright blue gradient', '87, 255, 201', '71, 203, 255'),
  theme(10, 'Cotton Candy', 'Sweet pastel blue to pink gradient', '115, 207, 255', '255, 156, 242'),
  theme(11, 'Candy Pop', 'Bright pink to magenta gradient', '255, 89, 205', '255, 138, 238'),
  theme(12, 'Sunset Pop', 'Bright yellow to pink gradient', '255, 198, 94', '255, 117, 217'),
]

/**
 * Null, undefined and unknown ids give the first theme, Orvi, so moving another theme to the top
 * changes this default too. The cast holds as long as the list isn't empty.
 */
export const getThemeById = (id: number | null | undefined): ProfileTheme =>
  PROFILE_THEMES.find(one => one.id === id) ?? (PROFILE_THEMES[0] as ProfileTheme)
