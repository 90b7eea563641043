/** Channels from 0 to 255. */
export type RgbColor = { r: number; g: number; b: number }
type OklabColor = { L: number; a: number; b: number }
/** Lightness from 0 to 1, chroma, and the hue in degrees. */
export type OklchColor = { l: number; c: number; h: number }
/** Whole numbers: the hue in degrees, saturation and lightness in percent. */
export type HslColor = { h: number; s: number; l: number }

const white: RgbColor = { r: 255, g: 255, b: 255 }
const black: RgbColor = { r: 0, g: 0, b: 0 }

export const clamp = (x: number, lo: number, hi: number): number => Math.min(Math.max(x, lo), hi)

export function srgbToLinear(channel: number): number {
  const u = channel / 255
  return u <= 0.04045 ? u / 12.92 : ((u + 0.055) / 1.055) ** 2.4
}

function linearToSrgb(x: number): number {
  const v = x <= 0.0031308 ? 12.92 * x : 1.055 * x ** (1 / 2.4) - 0.055
  return clamp(Math.round(v * 255), 0, 255)
}

/** Oklab as published: https://bottosson.github.io/posts/oklab/ */
export function rgbToOklab(color: RgbColor): OklabColor {
  const r = srgbToLinear(color.r)
  const g = srgbToLinear(color.g)
  const b = srgbToLinear(color.b)
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b)
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b)
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b)
  return {
    L: 0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    a: 1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    b: 0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  }
}

/** A colour that no screen can show has each channel cut to its range. */
function oklabToRgb({ L, a, b }: OklabColor): RgbColor {
  const l = (L + 0.3963377774 * a + 0.2158037573 * b) ** 3
  const m = (L - 0.1055613458 * a - 0.0638541728 * b) ** 3
  const s = (L - 0.0894841775 * a - 1.291485548 * b) ** 3
  return {
    r: linearToSrgb(4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s),
    g: linearToSrgb(-1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s),
    b: linearToSrgb(-0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s),
  }
}

/** Reads six digits only, with or without "#". */
export function hexToRgb(color: string): RgbColor | undefined {
  const digits = color.replace('#', '')
  if (!/^[\da-f]{6}$/i.test(digits)) return undefined
  const channel = (at: number) => Number.parseInt(digits.slice(at, at + 2), 16)
  return { r: channel(0), g: channel(2), b: channel(4) }
}

/** Makes six digits of three. */
export const widenDigits = (digits: string): string =>
  digits.length === 3 ? digits.replace(/./g, '$&$&') : digits

export const rgbToHex = ({ r, g, b }: RgbColor): string =>
  `#${[r, g, b].map(channel => clamp(channel, 0, 255).toString(16).padStart(2, '0')).join('')}`

/** Reads three or six digits. A grey has the hue 0. */
export function hexToOklch(color: string): OklchColor | undefined {
  const rgb = hexToRgb(widenDigits(color.replace('#', '').trim()))
  if (!rgb) return undefined
  const { L, a, b } = rgbToOklab(rgb)
  const c = Math.hypot(a, b)
  const degrees = c > 0.001 ? (Math.atan2(b, a) * 180) / Math.PI : 0
  return { l: clamp(L, 0, 1), c, h: degrees < 0 ? degrees + 360 : degrees }
}

export function oklchToHex({ l, c, h }: OklchColor): string {
  const angle = (h * Math.PI) / 180
  return rgbToHex(oklabToRgb({ L: l, a: c * Math.cos(angle), b: c * Math.sin(angle) }))
}

export const shiftOklch = ({ l, c, h }: OklchColor, lightness: number, chromaFactor = 1): OklchColor => ({
  l: clamp(l + lightness, 0, 1),
  c: Math.max(c * chromaFactor, 0),
  h,
})

/** What is no colour comes back as it was. */
export function lightenColorForGradient(color: string, amount = 0.2): string {
  const oklch = hexToOklch(color)
  return oklch ? oklchToHex(shiftOklch(oklch, amount, 0.9)) : color
}

export function rgbToHsl(color: RgbColor): HslColor {
  const r = color.r / 255
  const g = color.g / 255
  const b = color.b / 255
  const max = Math.max(r, g, b)
  const min = Math.min(r, g, b)
  const l = (max + min) / 2
  const d = max - min
  if (d === 0) return { h: 0, s: 0, l: Math.round(l * 100) }
  const s = d / (l > 0.5 ? 2 - max - min : max + min)
  const sixths = max === r ? (g - b) / d + (g < b ? 6 : 0) : max === g ? (b - r) / d + 2 : (r - g) / d + 4
  return { h: Math.round(sixths * 60), s: Math.round(s * 100), l: Math.round(l * 100) }
}

/** Lays a colour over another with the opacity `t`. */
export function blendColors(top: RgbColor, bottom: RgbColor, t: number): RgbColor {
  const blend = (over: number, under: number) => Math.round(over * t + under * (1 - t))
  return { r: blend(top.r, bottom.r), g: blend(top.g, bottom.g), b: blend(top.b, bottom.b) }
}

const getRelativeLuminanceApca = ({ r, g, b }: RgbColor): number =>
  0.2126729 * srgbToLinear(r) + 0.7151522 * srgbToLinear(g) + 0.072175 * srgbToLinear(b)

/**
 * The contrast of APCA 0.0.98G without its offset: above 0 for dark text on a light ground, below 0 for light text on a
 * dark one.
 */
export function getApcaContrast(text: RgbColor, background: RgbColor): number {
  const luminance = (color: RgbColor) => {
    const y = getRelativeLuminanceApca(color)
    return y < 0.022 ? y + (0.022 - y) ** 1.414 : y
  }
  const yt = luminance(text)
  const yb = luminance(background)
  const contrast = yb > yt ? yb ** 0.56 - yt ** 0.57 : yb < yt ? yb ** 0.65 - yt ** 0.62 : 0
  return Math.abs(contrast * 1.14) < 0.1 ? 0 : contrast * 1.14 * 100
}

/** White or black, whichever reads better. Strong colours of medium lightness take white. */
export function pickPrimaryTextColor(background: string): '#FFFFFF' | '#000000' {
  const rgb = hexToRgb(background)
  const oklch = hexToOklch(background)
  if (!rgb || !oklch || oklch.l < 0.5 || (oklch.c > 0.1 && oklch.l < 0.7)) return '#FFFFFF'
  const withWhite = Math.abs(getApcaContrast(white, rgb))
  const withBlack = Math.abs(getApcaContrast(black, rgb))
  return withWhite >= withBlack ? '#FFFFFF' : '#000000'
}

/** How opaque a white layer behind a card must be, just to stand out from the page. */
export function computeWhiteOverlayOpacity(background: RgbColor, target = 9, alphaScale = 0.7): number {
  let lo = 0
  let hi = 1
  for (let step = 0; step < 16; step++) {
    const mid = (lo + hi) / 2
    if (Math.abs(getApcaContrast(blendColors(white, background, mid), background)) >= target) hi = mid
    else lo = mid
  }
  return clamp(hi * alphaScale, 0, 1)
}

export function computeWhiteOverlayBackground(
  background: string,
  target?: number,
  alphaScale?: number,
): string {
  const rgb = hexToRgb(background)
  if (!rgb) return 'rgba(255, 255, 255, 0.15)'
  return `rgba(255, 255, 255, ${computeWhiteOverlayOpacity(rgb, target, alphaScale).toFixed(3)})`
}

/** "#" and six digits from "#abc", "#aabbcc", "rgb(…)" or "rgba(…)", else undefined. */
export function normalizeToHex(color: string | null | undefined): string | undefined {
  const text = color?.trim() ?? ''
  if (text.startsWith('#')) {
    const hex = `#${widenDigits(text.slice(1))}`
    return /^#[\da-f]{6}$/i.test(hex) ? hex : undefined
  }
  const channels = /^rgba?\(([^)]+)\)$/i
    .exec(text)?.[1]
    ?.split(',')
    .map(piece => Number.parseInt(piece, 10))
  const [r = Number.NaN, g = Number.NaN, b = Number.NaN] = channels ?? []
  return Number.isNaN(r + g + b) ? undefined : rgbToHex({ r, g, b })
}
