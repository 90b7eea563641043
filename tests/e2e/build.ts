import { buildWeb } from '../../scripts/web-build'

/** One build for all workers: each of them would otherwise begin its own. */
export default function build() {
  buildWeb()
  process.env.WEB_IS_BUILT = 'true'
}
