import { View } from 'react-native'
import QRCodeStyled, { useQRCodeData } from 'react-native-qrcode-styled'
import { G, Rect } from 'react-native-svg'
import { Colors } from '@/constants/colors'
import { LogoShapes, logoBox } from './logo'

type Props = {
  link: string
  /** What a screen reader says. */
  label: string
  /** How wide each of the small squares is. */
  moduleSize: number
  /** The white edge around them, without which a camera finds no code. */
  margin: number
  /** A code that would be wider shrinks as a whole. */
  maxSize?: number
  /** Needs a contrast of at least 3:1 to white. */
  color?: string
  /** Of the white ground. */
  cornerRadius?: number
  /** Of the small squares, and of ring and centre of the three large ones. */
  radii?: { module: number; ring: number; centre: number }
  /** Puts the app's mark in the middle: how much of the room there it takes, and how far it stays from the edges. */
  logo?: { scale: number; inset: number }
}

const correction = { errorCorrectionLevel: 'M' } as const

/** How much of the code's area may be missing, so that it can still be read. */
const spareArea = 0.06

/** A link that others open by pointing a camera at it. */
export function QrCode({
  link,
  label,
  moduleSize,
  margin,
  maxSize = Number.POSITIVE_INFINITY,
  color = Colors.textPrimary,
  cornerRadius = 0,
  radii = { module: 4, ring: 12, centre: 8 },
  logo,
}: Props) {
  const { qrCodeSize: modules } = useQRCodeData(link, correction)
  const scale = Math.min(1, maxSize / (moduleSize * modules + 2 * margin))
  return (
    <View
      role="img"
      aria-label={label}
      style={{ borderRadius: cornerRadius * scale, overflow: 'hidden', backgroundColor: '#FFFFFF' }}
    >
      <QRCodeStyled
        data={link}
        {...correction}
        size={moduleSize * modules * scale}
        padding={margin * scale}
        color={color}
        // A larger radius would bend the edges beyond the module.
        pieceBorderRadius={Math.min(radii.module, moduleSize / 2) * scale}
        isPiecesGlued
        outerEyesOptions={{ borderRadius: radii.ring * scale, color }}
        innerEyesOptions={{ borderRadius: radii.centre * scale, color }}
      >
        {size => logo && <Mark modules={modules} size={size} scale={logo.scale} inset={logo.inset * scale} />}
      </QRCodeStyled>
    </View>
  )
}

type MarkProps = { modules: number; size: number; scale: number; inset: number }

/** Not the library's own logo, which is a picture and would be missing when a browser makes a picture of the code. */
function Mark({ modules, size, scale, inset }: MarkProps) {
  const across = Math.round(modules * Math.sqrt(spareArea) * scale)
  // The modules around it are whole only if their number is odd, as that of the code is.
  const hidden = across % 2 === 0 ? across - 1 : across
  const start = ((modules - hidden) / 2) * size
  const box = hidden * size
  // The modules below are a little larger than their places.
  const overlap = size * 0.08
  const markScale = (box - 2 * inset) / logoBox.size
  return (
    <>
      <Rect
        x={start - overlap}
        y={start - overlap}
        width={box + 2 * overlap}
        height={box + 2 * overlap}
        fill="#FFFFFF"
      />
      <G
        transform={`translate(${start + inset} ${start + inset}) scale(${markScale}) translate(${-logoBox.x} ${-logoBox.y})`}
      >
        <LogoShapes />
      </G>
    </>
  )
}
