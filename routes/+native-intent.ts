/**
 * Google and Apple lead back to this address when they are done. Who signs in waits for it already; as an address of
 * the app it would open a screen that doesn't exist.
 */
export const redirectSystemPath = ({ path }: { path: string }) =>
  path.includes('://sso-callback') ? null : path
