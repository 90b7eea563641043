// The phone's JavaScript engine lags behind browsers, so `tsconfig.json` knows only the functions of ES2022. These two
// came later, and the engine has them.
interface Array<T> {
  findLast(predicate: (value: T, index: number, array: T[]) => unknown): T | undefined
  findLastIndex(predicate: (value: T, index: number, array: T[]) => unknown): number
}
