import { type Context, Hono, type Next } from 'hono'
import { html } from 'hono/html'
import type { DataService, ServerClient } from './data-service'
import { refuse } from './maker-api'
import { page } from './page'

/** Everybody may read this, so each column is named: nothing that is added to a table later becomes public by itself. */
const columns = `username, full_name, bio, avatar_url, theme_id,
  professional:professionals(job_title),
  design:templates(template_id, color_scheme_id, custom_colors, font_pairing_id, wallpaper_config, show_portfolio,
    show_links, show_pricing, show_about, show_create_site, section_order),
  links(id, name, description, url, section, order_index, created_at),
  portfolio_images(id, image_url, service_id, link_id, caption, custom_link_url, created_at),
  sections:service_sections(menu_id, name, order_number),
  services(service_id, name, description, price, price_type, duration, menu_id),
  packages(package_id, name, description, price, price_type, duration, menu_id,
    parts:package_services(service:services!inner(service_id, name, price))),
  memberships:subscription_memberships(membership_id, name, description, price, interval, interval_count,
    credits_per_cycle,
    covered:subscription_membership_services(credit_cost, service:services!inner(service_id, name, price, duration))),
  add_ons(id, name, description, price_cents, duration_minutes, active),
  hours:business_hours(day_of_week, start_time, end_time, breaks:break_hours(start_time, end_time)),
  policies(late_policy, cancellation_policy, no_show_policy, deposit_policy),
  address:business_addresses(street_address, apartment_suite, city, state, postal_code, hide_street_address)` as const

/** A professional's whole page, or null if nobody has this name. */
async function readPage(server: ServerClient, username: string) {
  // No username has other characters. An empty one is that of somebody who hasn't chosen hers yet.
  if (!/^[a-z\d-]+$/i.test(username)) return null
  const newestFirst = { ascending: false }
  const { data } = await server
    .from('users')
    .select(columns)
    .eq('username', username.toLowerCase())
    .eq('add_ons.active', true)
    .order('order_index', { referencedTable: 'links', nullsFirst: false })
    .order('created_at', { referencedTable: 'links' })
    .order('created_at', { referencedTable: 'portfolio_images', ...newestFirst })
    .order('order_number', { referencedTable: 'sections' })
    .order('order_number', { referencedTable: 'services' })
    .order('created_at', { referencedTable: 'services', ...newestFirst })
    .order('service_id', { referencedTable: 'services' })
    .order('order_number', { referencedTable: 'packages' })
    .order('created_at', { referencedTable: 'packages', ...newestFirst })
    .order('id', { referencedTable: 'packages.parts' })
    .order('order_number', { referencedTable: 'memberships' })
    .order('created_at', { referencedTable: 'memberships', ...newestFirst })
    .order('order_number', { referencedTable: 'add_ons' })
    .order('created_at', { referencedTable: 'add_ons', ...newestFirst })
    .maybeSingle()
    .throwOnError()
  return data
}

type PageRecord = NonNullable<Awaited<ReturnType<typeof readPage>>>

const sectionIds = ['portfolio', 'links', 'pricing', 'about', 'create_site'] as const

/** A page always has at least one. */
function shownSections(design: PageRecord['design']): string[] {
  const shown = sectionIds.filter(id => design?.[`show_${id}`] !== false)
  return shown.length > 0 ? shown : [design?.section_order?.[0] ?? 'portfolio']
}

/** Leaves out what the page doesn't draw, because its section is hidden or she hides her street. */
function withoutHidden(record: PageRecord) {
  const { address, links, services } = record
  const shown = shownSections(record.design)
  const [showsAbout, showsPricing] = [shown.includes('about'), shown.includes('pricing')]
  const photos = shown.includes('portfolio') ? record.portfolio_images : []
  const withoutStreet = { street_address: '', apartment_suite: '', postal_code: '' }
  return {
    ...record,
    portfolio_images: photos,
    // The social ones stand at the top of the page, and others may be named below a photo, as services may.
    links: links.filter(
      ({ id, section }) =>
        shown.includes('links') || section === 'social' || photos.some(({ link_id }) => link_id === id),
    ),
    services: services.filter(
      ({ service_id: id }) => showsPricing || photos.some(({ service_id }) => service_id === id),
    ),
    ...(!showsPricing && { sections: [], packages: [], memberships: [], add_ons: [] }),
    ...(!showsAbout && { bio: null, hours: [], policies: null }),
    address:
      address && (address.hide_street_address || !showsAbout) ? { ...address, ...withoutStreet } : address,
  }
}

/**
 * The pages that professionals share with their clients. The app draws them, at the same address. If it comes from
 * another server, the browser is sent there.
 */
export function publicPages({ server }: DataService, appOrigin?: string) {
  const nameIn = (c: Context) => (c.req.param('name') ?? '').replace(/^@/, '')
  return new Hono()
    .get('/', c =>
      c.html(
        page(
          'Orvi',
          html`<h1>Orvi</h1><p>Add the name of a professional to this address to see her page.</p>`,
        ),
      ),
    )
    .get('/:name{.+\\.json}', async c => {
      const record = await readPage(server, nameIn(c).slice(0, -'.json'.length))
      return record ? c.json(withoutHidden(record)) : refuse(c, 404, 'Nobody has this name.')
    })
    .get('/:name', async (c: Context, next: Next) => {
      if (!(await readPage(server, nameIn(c)))) {
        return c.html(
          page(
            'Page not found',
            html`<h1>Page not found</h1><p>Nobody has this name. Is the link complete?</p>`,
          ),
          404,
        )
      }
      if (appOrigin) return c.redirect(`${appOrigin}${c.req.path}`)
      await next()
    })
}
