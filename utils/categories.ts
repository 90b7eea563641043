/** Categories as a list, even if they come as one text with commas. */
export function ensureCategoriesArray(value: unknown): string[] {
  if (typeof value === 'string') return value.split(',').map(category => category.trim())
  return Array.isArray(value) ? value : []
}
