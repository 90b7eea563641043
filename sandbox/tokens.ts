import { jwtVerify, SignJWT } from 'jose'
import type { Keys } from './keys'

/** `supabase` opens the data service, storage and realtime; the default one opens the maker's API. */
type TokenTemplate = 'supabase' | 'default'

const audiences = { supabase: 'authenticated', default: 'api' }

export type Tokens = ReturnType<typeof createTokens>

export function createTokens(keys: Keys, lifetimeSeconds: number) {
  const secrets = {
    supabase: new TextEncoder().encode(keys.dataTokenSecret),
    default: new TextEncoder().encode(keys.apiTokenSecret),
  }
  return {
    issue(userId: string, template: TokenTemplate): Promise<string> {
      return new SignJWT({ role: 'authenticated' })
        .setProtectedHeader({ alg: 'HS256', typ: 'JWT' })
        .setSubject(userId)
        .setAudience(audiences[template])
        .setIssuedAt()
        .setExpirationTime(`${lifetimeSeconds}s`)
        .sign(secrets[template])
    },

    /** Whose token this is and until when it is valid; null if it doesn't open `template`. */
    async check(token: string, template: TokenTemplate): Promise<{ userId: string; expiresAt: Date } | null> {
      try {
        const { payload } = await jwtVerify(token, secrets[template], {
          algorithms: ['HS256'],
          audience: audiences[template],
          requiredClaims: ['sub', 'exp'],
        })
        return { userId: String(payload.sub), expiresAt: new Date(Number(payload.exp) * 1000) }
      } catch {
        return null
      }
    },
  }
}
