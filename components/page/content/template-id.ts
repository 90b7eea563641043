export type TemplateId = 'default' | 'glam' | 'minimalist' | 'editorial'
