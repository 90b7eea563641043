import FontAwesome6 from '@expo/vector-icons/FontAwesome6'

const glyphs = new Map<string | null, string>([
  ['Instagram', 'instagram'],
  ['Facebook', 'facebook-f'],
  ['Threads', 'threads'],
  ['Pinterest', 'pinterest-p'],
  ['TikTok', 'tiktok'],
  ['Snapchat', 'snapchat'],
])

export const isSocialNetwork = (name: string | null) => glyphs.has(name)

type Props = { name: string | null; size: number; color: string }

/** The sign of a social network, or nothing if the link is to something else. */
export function SocialIcon({ name, size, color }: Props) {
  const glyph = glyphs.get(name)
  return glyph && <FontAwesome6 brand name={glyph} size={size} color={color} />
}
