/** "1 month", "3 months". */
export const counted = (count: number, unit: string) => `${count} ${unit}${count === 1 ? '' : 's'}`
