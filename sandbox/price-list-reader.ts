/*
 * Answers an uploaded picture by its size alone, with a fixed price list, an empty one or a
 * refusal. The route decodes the base64 text from the body, and `sizeOfJpeg` walks through the
 * file's segments to find width and height.
 */
import { Hono } from 'hono'
import { readBody, refuse } from './maker-api'

const priceList = {
  sections: [
    {
      name: 'Haircuts',
      services: [
        { name: 'Layered Cut', description: 'Wash and blow-dry included', price: 75, duration: 60 },
        { name: 'Fringe Trim', price: 18, duration: 15, price_type: 'Fixed', duration_type: 'Fixed' },
      ],
    },
    {
      name: 'Color',
      services: [
        { name: 'Money Piece', description: null, price: 90.5, duration: 75 },
        { name: 'Color Correction', duration: 180, price_type: 'Varies', duration_type: 'Varies' },
      ],
    },
    { name: 'Packages', services: [{ name: 'Bridal Party', price: 320, price_type: 'Varies' }] },
  ],
  total_services: 5,
}

/** Finds the same price list in every upright picture, and nothing in one that is wider than high. */
export const priceListRoutes = () =>
  new Hono().post('/ai/serviceUploader', async c => {
    const { image } = readBody(await c.req.text()) ?? {}
    const size = typeof image === 'string' && sizeOfJpeg(Buffer.from(image, 'base64'))
    if (!size) return refuse(c, 400, 'The image is not a JPEG.')
    if (Math.max(size.width, size.height) > 600) return refuse(c, 400, 'The image is too large.')
    // A square picture still counts as upright.
    return c.json(size.width > size.height ? { sections: [], total_services: 0 } : priceList)
  })

/** Looks for the segment that begins the frame, because it holds the size. */
function sizeOfJpeg(file: Buffer): { width: number; height: number } | undefined {
  if (file.length < 4 || file.readUInt16BE(0) !== 0xffd8) return undefined
  // A segment's length counts its own two bytes but not the two of the marker. From position 2, a
  // length of 16 leads to 2 + 2 + 16 = 20. The condition keeps the furthest read, the width at `at
  // + 7`, within the file.
  for (let at = 2; at + 9 <= file.length; at += 2 + file.readUInt16BE(at + 2)) {
    const marker = file.readUInt16BE(at)
    const beginsFrame = marker >= 0xffc0 && marker <= 0xffcf && ![0xffc4, 0xffc8, 0xffcc].includes(marker)
    if (beginsFrame) return { height: file.readUInt16BE(at + 5), width: file.readUInt16BE(at + 7) }
  }
}
