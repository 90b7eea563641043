/*
 * Holds the schemes built on a single background colour, keyed by id. Except for "light", which is
 * taken over as it stands, each entry comes from the helper at the end, which derives a whole
 * palette from the background and then lays the entry's own fields over it. The map is filled
 * while the module loads, and it can call the helper only because function declarations are
 * hoisted. Ids and names are separate: "cinnamon-2" is shown as "Nutmeg", so a name can change
 * while the id stays. An id used twice would keep its first place but take the later scheme.
 */
import { getBackdropVariant } from '@/utils/page/overlay'
import { type ColorScheme, generatePaletteFromBase, type Palette } from '@/utils/page/palette'
import { lightScheme } from './light-scheme'

/** The schemes of one colour, in the order in which she sees them: families from light to dark. */
export const solidColorSchemes: ReadonlyMap<string, ColorScheme> = new Map<string, ColorScheme>([
  ['light', lightScheme],
  solid('dark', 'Dark', '#000000', {
    secondary: '#2A2A2A',
    wallpaperPrimary: '#9e9e9e',
    wallpaperSecondary: '#585858',
  }),

  solid('rose-mist', 'Rose Garden', '#FCE7F3', {
    wallpaperPrimary: '#BE185D',
    wallpaperSecondary: '#FFF1F2',
  }),
  solid('cotton-candy', 'Cotton Candy', '#febfdd'),
  solid('tickle-me-pink', 'Tickle Me Pink', '#fe7fbb', {
    wallpaperPrimary: '#FFFFFF',
    wallpaperSecondary: '#fea97f',
  }),
  solid('wild-strawberry', 'Wild Strawberry', '#fe409a'),
  solid('rose', 'Rose', '#fe0078', {
    primary: '#FFFFFF',
    wallpaperPrimary: '#FFFFFF',
    wallpaperSecondary: '#ff90bf',
  }),
  solid('lipstick', 'Lipstick', '#bf005a'),
  solid('siren', 'Siren', '#7f003c', { wallpaperPrimary: '#c58ca7', wallpaperSecondary: '#b3667a' }),
  solid('toledo', 'Toledo', '#40001e'),

  solid('blush-pink', 'Blush Pink', '#ffeef0'),
  solid('pink', 'Pink', '#febbc2'),
  solid('geraldine', 'Geraldine', '#ff7885'),
  solid('coral-red', 'Coral Red', '#ff3448'),
  solid('red', 'Red', '#f00017'),
  solid('bright-red', 'Bright Red', '#b40011', { wallpaperSecondary: '#e07c27' }),
  solid('japanese-maple', 'Maple', '#78000b'),
  solid('temptress', 'Red Wine', '#3c0006'),

  solid('peach-cream', 'Peach Cream', '#ffe4e1'),
  solid('romantic', 'Romantic', '#fed4bf', { wallpaperSecondary: '#feedbf' }),
  solid('hit-pink', 'Hit Pink', '#fea97f'),
  solid('crusta', 'Crusta', '#ff7f40'),
  solid('international-orange', 'International Orange', '#fe5400'),
  solid('rose-of-sharon', 'Sharon', '#bf3f00', { wallpaperSecondary: '#e59a42' }),
  solid('red-beech', 'Beech', '#7f2a00'),
  solid('morocco-brown', 'Morocco', '#401500'),

  solid('apricot-cream', 'Apricot Cream', '#ffead6', { wallpaperSecondary: '#feedbf' }),
  solid('negroni', 'Negroni', '#ffddbf', { wallpaperSecondary: '#feedbf' }),
  solid('macaroni-and-cheese', 'Mac & Cheese', '#febb7f', { overlayStyle: 'light' }),
  solid('neon-carrot', 'Neon Carrot', '#ff9a40'),
  solid('flush-orange', 'Flush Orange', '#ff7800'),
  solid('rose-of-sharon-2', 'Burnt Orange', '#bf5a00', { wallpaperSecondary: '#f5a170' }),
  solid('cinnamon', 'Cinnamon', '#7f3c00'),
  solid('morocco-brown-2', 'Morocco Brown 2', '#401e00'),

  solid('butter-cream', 'Butter Cream', '#fff8e5', { wallpaperSecondary: '#feedbf' }),
  solid('beeswax', 'Beeswax', '#feedbf', { wallpaperSecondary: '#fefbbf' }),
  solid('salomie', 'Salomie', '#fedc7f', { wallpaperSecondary: '#fff77f' }),
  solid('bright-sun', 'Bright Sun', '#fecb40', { wallpaperSecondary: '#fff440' }),
  solid('selective-yellow', 'Sunburst', '#ffba00', { wallpaperSecondary: '#fef000' }),
  solid('pirate-gold', 'Pirate Gold', '#bf8b00', {
    wallpaperPrimary: '#FFFFFF',
    wallpaperSecondary: '#ffc884',
  }),
  solid('cinnamon-2', 'Nutmeg', '#a67c3d', { wallpaperPrimary: '#9a7d5a', overlayStyle: 'dark' }),
  solid('cola', 'Cola', '#5c4033', { wallpaperPrimary: '#7a6858' }),

  solid('pale-mint', 'Pale Mint', '#ecfce5'),
  solid('reef', 'Reef', '#d1f9bf'),
  solid('mint-green', 'Mint Green', '#a3f37f'),
  solid('bright-green', 'Bright Green', '#75ee40', { overlayStyle: 'light' }),
  solid('harlequin', 'Harlequin', '#47e800'),
  solid('limeade', 'Limeade', '#35ae00'),
  solid('japanese-laurel', 'Laurel', '#237400'),
  solid('deep-fir', 'Deep Fir', '#113a00'),

  solid('ice-blue', 'Ice Blue', '#e5fcf8'),
  solid('french-pass', 'French Pass', '#bff7ee'),
  solid('aquamarine', 'Aquamarine', '#7fefde'),
  solid('cyan', 'Cyan', '#40e8cd'),
  solid('robin-s-egg-blue', 'Robin S Egg Blue', '#00e0bd'),
  solid('persian-green', 'Persian Green', '#00a88e'),
  solid('tropical-rain-forest', 'Tropical Rain Forest', '#00705f'),
  solid('deep-teal', 'Teal', '#00382f'),

  solid('french-pass-2', 'Sky', '#bfddff'),
  solid('malibu', 'Malibu', '#7fbbff'),
  solid('dodger-blue', 'Dodger Blue', '#409aff'),
  solid('azure-radiance', 'Azure', '#0078ff'),
  solid('science-blue', 'Cobalt', '#005abf', { wallpaperSecondary: '#79cbd2' }),
  solid('congress-blue', 'Congress', '#003c7f'),
  solid('prussian-blue', 'Prussian', '#001e40'),
  solid('midnight', 'Midnight', '#000f20'),

  solid('lavender-mist', 'Lavender Mist', '#e5e8ff'),
  solid('melrose', 'Melrose', '#bfc5ff'),
  solid('malibu-2', 'Surf', '#8c97ff'),
  solid('dodger-blue-2', 'Electric', '#4052ff'),
  solid('blue', 'Blue', '#0018ff'),
  solid('dark-blue', 'Dark Blue', '#0012bf', { wallpaperSecondary: '#799ed2', overlayStyle: 'dark' }),
  solid('navy-blue', 'Navy Blue', '#000c7f'),
  solid('stratos', 'Stratos', '#000640'),

  solid('lilac-mist', 'Lilac Mist', '#f6e5ff'),
  solid('mauve', 'Mauve', '#e7bfff'),
  solid('heliotrope', 'Heliotrope', '#d07fff'),
  solid('electric-violet', 'Electric Violet', '#b840ff'),
  solid('purple', 'Purple', '#a100ff'),
  solid('pigment-indigo', 'Pigment Indigo', '#7900bf', { wallpaperSecondary: '#bfc5fe' }),
  solid('tyrian-purple', 'Tyrian', '#51007f'),
  solid('mardi-gras', 'Mardi Gras', '#280040'),

  solid('snow-white', 'Snow White', '#fcf9f9'),
  solid('pearl', 'Pearl', '#f2ebe9'),
  solid('ebb', 'Ebb', '#ddd3d2'),
  solid('nobel', 'Nobel', '#bcb2b2', { wallpaperPrimary: '#3c3030', wallpaperSecondary: '#faefef' }),
  solid('dusty-gray', 'Dusty', '#9f9494'),
  solid('hurricane', 'Hurricane', '#827777'),
  solid('emperor', 'Emperor', '#5a5050', { overlayStyle: 'dark' }),
  solid('mine-shaft', 'Graphite', '#332c2c'),

  solid('athens-gray', 'Athens Gray', '#e6e9f1'),
  solid('mischka', 'Mischka', '#d0d4df'),
  solid('bombay', 'Bombay', '#b3b7c2'),
  solid('manatee', 'Manatee', '#9599a4'),
  solid('pale-sky', 'Pale Sky', '#757984'),
  solid('abbey', 'Abbey', '#585b65'),
  solid('charcoal-gray', 'Charcoal Gray', '#3c404b'),
  solid('shark', 'Shark', '#282a30', { wallpaperPrimary: '#787c86', wallpaperSecondary: '#979aa1' }),
])

/** Its text is black or white, whichever can be read on the colour. */
function solid(
  id: string,
  name: string,
  background: string,
  given?: Partial<Palette>,
): [string, ColorScheme] {
  // The text colour is worked out from the background alone: black if getBackdropVariant calls it
  // light at this threshold, otherwise white. An entry can still overrule the answer, because its
  // own fields are applied afterwards. Rose does so: it passes a white primary, so its text is
  // white whatever the background gives. Changing the threshold therefore moves the schemes
  // without a primary of their own and leaves Rose and "light" as they are, since "light" doesn't
  // pass through here.
  const primary = getBackdropVariant(background, 0.179) === 'light' ? '#000000' : '#FFFFFF'
  // The order of the spreads decides who wins: the generated palette comes first, the computed
  // text colour replaces its primary, and the entry's own fields replace both. Bright Red gives
  // only wallpaperSecondary, so that becomes #e07c27 while its wallpaperPrimary stays as generated
  // from #b40011. Were the given fields spread earlier, the generated ones would overwrite them. A
  // field to be derived must be left out and not passed as undefined, because a spread copies
  // undefined too. The id is returned beside the scheme, not in it, which makes the pair an entry
  // that the Map constructor accepts.
  return [id, { name, ...generatePaletteFromBase(background), primary, ...given }]
}
