import type { TemplateSection } from '@/services/page/template-settings'
import type { Edit } from './change-history'

/** Takes the sections as they come, in a new order for instance. */
export const changeSections =
  (sections: TemplateSection[]): Edit =>
  () => ({ sections })

/** A page has to show something. */
export const isLastVisible = (sections: TemplateSection[], id: string): boolean =>
  sections.every(({ id: other, enabled }) => enabled === (other === id))

/** Shows or hides a section. The last one that shows stays. */
export const toggleSection =
  (id: string): Edit =>
  ({ sections }) =>
    isLastVisible(sections, id) || !sections.some(section => section.id === id)
      ? undefined
      : {
          sections: sections.map(section =>
            section.id === id ? { ...section, enabled: !section.enabled } : section,
          ),
        }
