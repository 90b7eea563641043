import type { TemplateId } from '@/constants/page/templates'
import type { TemplateProps } from '../templates/template-props'
import { addressLines } from './address'

const flags = {
  portfolio: 'showPortfolio',
  links: 'showLinks',
  pricing: 'showPricing',
  about: 'showAbout',
} as const

export type SectionId = keyof typeof flags

export const isSection = (id: string): id is SectionId => Object.hasOwn(flags, id)

/** What a template draws even if there is nothing to show in it. */
const drawnEmpty: Record<TemplateId, SectionId[]> = {
  default: [],
  glam: ['pricing', 'about'],
  minimalist: ['about'],
  editorial: ['portfolio', 'links', 'pricing', 'about'],
}

/** The sections that a template draws, in her order. */
export const shownSections = (props: TemplateProps, template: TemplateId): SectionId[] =>
  props.sectionOrder
    .filter(isSection)
    .filter(
      id =>
        props[flags[id]] &&
        (drawnEmpty[template].includes(id) || hasPrompts(props, template) || hasContent(props, template)[id]),
    )

/** Only the default template asks her to fill an empty section, and never asks a client. */
const hasPrompts = ({ isHers }: TemplateProps, template: TemplateId) => isHers && template === 'default'

function hasContent(props: TemplateProps, template: TemplateId): Record<SectionId, boolean> {
  const { portfolioImages, links, services, packages, memberships, addOns, policies } = props
  return {
    portfolio: portfolioImages.length > 0,
    // The default template has the social links at the top of the page.
    links: links.some(({ section }) => template !== 'default' || section === 'product'),
    pricing: [services, packages, memberships, addOns].some(list => list.length > 0),
    about: Boolean(
      props.bio ||
        props.businessHours ||
        addressLines(props.businessAddress, template).length > 0 ||
        (policies && Object.values(policies).some(Boolean)),
    ),
  }
}
