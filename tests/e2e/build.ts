import { buildWeb } from '../../scripts/web-build'

/** One build for all workers: each of them would otherwise begin its own. */
export default async function build() {
  await buildWeb()
  process.env.WEB_IS_BUILT = 'true'
}
