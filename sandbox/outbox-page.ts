/*
 * Serves one page with the booking forms above the newest hundred messages. Each request reads the
 * outbox afresh and writes the time of the newest message into a small script. That script asks
 * the outbox every two seconds for anything later, and reloads the page once the answer isn't
 * empty.
 */
import { format } from 'date-fns'
import { Hono } from 'hono'
import { html, raw } from 'hono/html'
import type { ClientBookings } from './client-bookings'
import type { Outbox } from './outbox'
import { page } from './page'

const kinds = { email: 'E-mail', text: 'Text', code: 'Code' }

/**
 * The page where people read what the app would have sent, and book as a client would. It reloads when there is
 * something new.
 */
export const outboxPage = (outbox: Outbox, bookings: ClientBookings) =>
  new Hono().get('/', async c => {
    const messages = await outbox.read({ limit: 100 })
    // The outbox reads newest first, so the first entry has the time to ask from. With no messages
    // it is the start of 1970, so that the very first one counts as newer.
    const newest = messages[0]?.at ?? new Date(0).toISOString()
    return c.html(
      page(
        'Messages of the sandbox',
        html`${await bookings.forms()}
<h1>Messages</h1>
<p class="quiet">Nothing leaves this computer: e-mails, texts and codes arrive here.</p>
${messages.map(
  ({ at, kind, to, subject, body, code, links }) => html`<article class="card">
  <small>${kinds[kind]} to ${to}, ${format(new Date(at), 'MMM d, h:mm a')}</small>
  ${code ? html`<p class="code">${code}</p>` : html`${subject && html`<p><b>${subject}</b></p>`}<p>${body}</p>`}
  ${links.map(link => html`<p><a href="${link}" target="_blank">${link}</a></p>`)}
</article>`,
)}
${messages.length === 0 && html`<p class="card">No messages yet.</p>`}
<script>
  setInterval(async () => {
    const newer = await fetch('/sandbox/outbox?since=${raw(encodeURIComponent(newest))}')
    if ((await newer.json()).length > 0) location.reload()
  }, 2000)
</script>`,
      ),
    )
  })
