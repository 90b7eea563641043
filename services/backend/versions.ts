/** Returns 1 if the first version is higher, -1 if it is lower, and 0 if they are equal. */
export function compareVersions(first: string, second: string): 1 | -1 | 0 {
  const [a, b] = [first, second].map(version => version.split('.').map(piece => Number(piece) || 0)) as [
    number[],
    number[],
  ]
  for (let i = 0; i < Math.max(a.length, b.length); i++) {
    const difference = (a[i] ?? 0) - (b[i] ?? 0)
    if (difference !== 0) return difference > 0 ? 1 : -1
  }
  return 0
}
