/*
 * Checks which sections each template draws, and in which order, by replacing a few fields of an
 * empty page with those of a case.
 */
import { expect, test, vi } from 'vitest'
import type { TemplateId } from '@/constants/page/templates'
import type { TemplateProps } from '../templates/template-props'
import { shownSections } from './sections'

vi.mock('@/constants/settings', () => ({ settings: {} }))

/**
 * Every flag is on and nothing has content, so a case shows what its own fields bring about.
 * create_site isn't a section that can be drawn and must drop out of each result.
 */
const empty = {
  sectionOrder: ['about', 'create_site', 'links', 'portfolio', 'pricing'],
  showPortfolio: true,
  showLinks: true,
  showPricing: true,
  showAbout: true,
  bio: null,
  businessAddress: null,
  businessHours: null,
  policies: { late_policy: '', cancellation_policy: '', no_show_policy: '', deposit_policy: '' },
  ...{ portfolioImages: [], links: [], services: [], packages: [], memberships: [], addOns: [] },
}
const hers = { isHers: true }
const social = { links: [{ section: 'social' }] }
/**
 * Default needs a product link to draw the links to a client, while in glam a social one is
 * enough.
 */
const product = { links: [{ section: 'product' }] }

test.each([
  ['default', hers, 'about links portfolio pricing'],
  ['default', { ...hers, showLinks: false }, 'about portfolio pricing'],
  ['default', {}, ''],
  ['default', { ...social, bio: 'Hello', addOns: [{}] }, 'about pricing'],
  ['default', { ...product, portfolioImages: [{}] }, 'links portfolio'],
  ['glam', hers, 'about pricing'],
  ['glam', { ...social, showAbout: false }, 'links pricing'],
  ['minimalist', hers, 'about'],
  ['minimalist', { services: [{}], portfolioImages: [{}] }, 'about portfolio pricing'],
  ['editorial', { showPricing: false }, 'about links portfolio'],
] as [TemplateId, object, string][])('%s with %j draws "%s"', (template, fields, sections) =>
  expect(shownSections({ ...empty, ...fields } as unknown as TemplateProps, template).join(' ')).toBe(
    sections,
  ),
)
