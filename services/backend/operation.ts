import { breadcrumb, failure } from './log'

type Context = { userId?: string; [detail: string]: unknown }

/**
 * Gives one area's operations their common frame: crash reports show which of them ran, and whatever goes wrong
 * inside is logged with the operation's name and thrown on.
 */
export function operationsOf(component: string) {
  const area = component.charAt(0).toUpperCase() + component.slice(1)
  return async <Result>(
    name: string,
    { userId, ...details }: Context,
    work: () => Promise<Result>,
  ): Promise<Result> => {
    breadcrumb(`${area}: ${name} started`)
    try {
      const result = await work()
      breadcrumb(`${area}: ${name} finished`)
      return result
    } catch (error) {
      throw failure(error, name, component, userId, details)
    }
  }
}
