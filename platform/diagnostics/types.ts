export type EventParameters = Record<string, string | number | boolean>

/** Crash reports and usage events. Any of these may throw: the loggers in `services/log` catch it. */
export type Diagnostics = {
  start(): Promise<void>
  /** Adds a line that later reports carry along. */
  addBreadcrumb(line: string): void
  /** Goes with every later report until it is set again. */
  setAttribute(name: string, value: string): Promise<void>
  recordError(error: Error): void
  logEvent(name: string, parameters: EventParameters): Promise<void>
  /** Reports to Facebook, in builds that are set up for it. */
  logAppEvent(name: string, parameters: Record<string, string>): Promise<void>
  setUser(userId: string): Promise<void>
}
