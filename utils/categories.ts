/** Categories as a list, also where they are one text with commas between them. */
export function ensureCategoriesArray(value: unknown): string[] {
  if (typeof value === 'string') return value.split(',').map(category => category.trim())
  return Array.isArray(value) ? value : []
}
