import type { DataService } from './data-service'

/** The sandbox's own files, wherever it ran when they were stored. */
const ownFile = String.raw`^http://(sandbox|localhost|127\.0\.0\.1|\[::1\])(:\d+)?(?=/storage/v1/object/public/)`

/** Rows hold whole addresses of stored pictures. This gives them the port on which the sandbox runs now. */
export async function renewFileAddresses({ sql }: DataService, origin: string): Promise<void> {
  const columns = [
    ['users', 'avatar_url'],
    ['portfolio_images', 'image_url'],
  ]
  for (const [table, column] of columns) {
    await sql.query(
      `update api.${table} set ${column} = regexp_replace(${column}, $1, $2)
       where ${column} ~ $1 and not starts_with(${column}, $2 || '/')`,
      [ownFile, origin],
    )
  }
}
