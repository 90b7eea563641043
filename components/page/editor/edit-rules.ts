import type { TemplateSection, TemplateSettings } from '@/services/page/template-settings'
import { getDefaultFontPairing } from '@/utils/page/font-pairings'
import type { Edit } from './change-history'

/** Some templates have fonts of their own, which can't be changed and fit no other template. */
export function withFittingFonts(design: TemplateSettings): TemplateSettings {
  const usual = getDefaultFontPairing(design.templateId)
  const belongsToTemplate = getDefaultFontPairing(design.fontPairing) !== 'default'
  return usual !== 'default' || belongsToTemplate ? { ...design, fontPairing: usual } : design
}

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
