/** The key under which Clerk's SDK keeps the token of this phone's sign-in. The SDK doesn't export it. */
export const clientTokenKey = '__clerk_client_jwt'
