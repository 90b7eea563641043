/*
 * Hashes passwords with scrypt and checks them against the stored "salt:key" text, both parts in
 * hex.
 */
import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import { refusal } from './refusals'

const derive = (password: string, salt: Buffer) =>
  promisify<string, Buffer, number, Buffer>(scrypt)(password, salt, 32)

/** Refuses a password that is too short. Only the salted hash is ever stored. */
export async function hashPassword(password: string): Promise<string> {
  if (password.length < 8) throw refusal('shortPassword')
  // A new salt each time gives equal passwords different hashes, so they can be compared only
  // through `isPassword`.
  const salt = randomBytes(16)
  return `${salt.toString('hex')}:${(await derive(password, salt)).toString('hex')}`
}

export async function isPassword(password: string, hash: string): Promise<boolean> {
  const [salt = Buffer.of(), key = Buffer.of()] = hash.split(':').map(part => Buffer.from(part, 'hex'))
  return timingSafeEqual(await derive(password, salt), key)
}
