export type EventParameters = Record<string, string | number | boolean>

/** Crash reports and usage events. Everything may throw: the loggers of `services/log` see to that. */
export type Diagnostics = {
  start(): Promise<void>
  /** One line that later reports carry along. */
  addBreadcrumb(line: string): void
  /** Stays on every later report until it is set again. */
  setAttribute(name: string, value: string): Promise<void>
  recordError(error: Error): void
  logEvent(name: string, parameters: EventParameters): Promise<void>
  /** Reaches Facebook, in a build that reports to it. */
  logAppEvent(name: string, parameters: Record<string, string>): Promise<void>
  setUser(userId: string): Promise<void>
  setUserProperty(name: string, value: string): Promise<void>
}
