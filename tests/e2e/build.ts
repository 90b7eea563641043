import { buildWeb } from '../../scripts/web-build'

/** One build for all workers, each of which would otherwise start its own. */
export default async function build() {
  await buildWeb()
  process.env.WEB_IS_BUILT = 'true'
}
