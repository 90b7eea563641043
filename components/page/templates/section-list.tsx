import type { ComponentType } from 'react'
import type { TemplateId } from '@/constants/page/templates'
import { type SectionId, shownSections } from '../content/sections'
import { SectionStart } from '../scrolling-page'
import type { TemplateProps } from './template-props'

type Props = {
  template: TemplateId
  sections: Record<SectionId, ComponentType<TemplateProps>>
  page: TemplateProps
}

/** What a template draws for each section, in her order. Titles lead to where a section begins. */
export const SectionList = ({ template, sections, page }: Props) =>
  shownSections(page, template).map(id => {
    const Section = sections[id]
    return (
      <SectionStart key={id} id={id}>
        <Section {...page} />
      </SectionStart>
    )
  })
