import type { Context } from 'hono'
import { html, raw } from 'hono/html'
import { page } from './page'

/** Text that can stand inside a script: no value in it can end the script. */
const inScript = (value: unknown) => raw(JSON.stringify(value).replaceAll('<', '\\u003c'))

/** The last page in a window or frame that the app has opened. Tells the app, and nobody else, how it went. */
export const handBack = (
  c: Context,
  message: { type: string; [detail: string]: unknown },
  appOrigin?: string,
) =>
  c.html(
    page(
      'Back to the app',
      html`<p>You can close this window.</p>
<script>
  ;(window.opener ?? window.parent).postMessage(
    ${inScript(message)},
    ${inScript(appOrigin ?? new URL(c.req.url).origin)},
  )
  window.close()
</script>`,
    ),
  )
