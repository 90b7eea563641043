/*
 * Gathers the business card designs in one list, whose entries pair a component with its name and
 * category. Since all components take the same `CardProps`, code that shows cards can render any
 * entry without knowing which design it is. The fonts of the cute designs stand in a list of their
 * own. No type links the two, so the compiler won't notice if a design uses a font that the list
 * lacks.
 */
import type { ComponentType } from 'react'
import { type FontFamily, fonts } from '@/constants/page/fonts'
import type { CardProps } from './card-face'
import { CustomBoldCard } from './custom-bold-card'
import { CustomClassicCard } from './custom-classic-card'
import { CustomModernCard } from './custom-modern-card'
import { CuteDoodleCard } from './cute-doodle-card'
import { CuteFloralCard } from './cute-floral-card'
import { CutePastelCard } from './cute-pastel-card'
import { CuteRetroCard } from './cute-retro-card'

/**
 * Fixed colours that come with a cute design; custom entries have none.
 */
export type CardBackColors = {
  backgroundColor: string
  qrColor: string
  accentColor: string
  textColor: string
}

/**
 * `category` tells the two variants apart: once it is checked to be "cute", TypeScript knows that
 * `backColors` is there, and a cute entry without it doesn't compile. The optional `undefined` on
 * the custom variant lets code read `backColors` before checking the category.
 */
export type BusinessCardTemplate = { id: string; name: string; component: ComponentType<CardProps> } & (
  | { category: 'custom'; backColors?: undefined }
  | { category: 'cute'; backColors: CardBackColors }
)

/** In the order in which she leafs through them. Those of the category "custom" have the colours and fonts of her page. */
export const BUSINESS_CARD_TEMPLATES: readonly BusinessCardTemplate[] = [
  { id: 'custom-classic', name: 'Classic', category: 'custom', component: CustomClassicCard },
  { id: 'custom-modern', name: 'Modern', category: 'custom', component: CustomModernCard },
  { id: 'custom-bold', name: 'Bold', category: 'custom', component: CustomBoldCard },
  {
    id: 'cute-pastel',
    name: 'Pastel',
    category: 'cute',
    component: CutePastelCard,
    backColors: {
      backgroundColor: '#F5E6F0',
      qrColor: '#4A3560',
      accentColor: '#FF85A2',
      textColor: '#4A3560',
    },
  },
  {
    id: 'cute-doodle',
    name: 'Doodle',
    category: 'cute',
    component: CuteDoodleCard,
    backColors: { backgroundColor: '#FFFFFF', qrColor: '#1A1A1A', accentColor: '#FFB347', textColor: '#999' },
  },
  {
    id: 'cute-retro',
    name: 'Retro',
    category: 'cute',
    component: CuteRetroCard,
    backColors: {
      backgroundColor: '#FFF8F0',
      qrColor: '#2D1B0E',
      accentColor: '#E85D3A',
      textColor: '#8B6E58',
    },
  },
  {
    id: 'cute-floral',
    name: 'Floral',
    category: 'cute',
    component: CuteFloralCard,
    backColors: {
      backgroundColor: '#1B2D2A',
      qrColor: '#D4A574',
      accentColor: '#D4A574',
      textColor: '#7BA38E',
    },
  },
]

/** The typefaces of the category "cute", which stay the same whatever fonts her page has. */
export const CUTE_CARD_FONTS: readonly FontFamily[] = [
  fonts.nunito,
  fonts.nunitoSemiBold,
  fonts.nunitoBold,
  fonts.cherryBomb,
  fonts.poppins,
  fonts.poppinsMedium,
  fonts.bebasNeue,
  fonts.raleway,
  fonts.cormorantGaramondSemiBold,
  fonts.montserrat,
]
