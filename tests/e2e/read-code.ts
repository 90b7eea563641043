import type { Locator, Page } from '@playwright/test'
import jsQR from 'jsqr'

/** Reads the QR code in a picture, which is given by its address. */
export async function readCode(page: Page, picture: string): Promise<string | undefined> {
  // The reader misses some good codes at one size, but finds them at another.
  for (const scale of [1, 0.5]) {
    const { pixels, width, height } = await page.evaluate(
      async ({ picture, scale }) => {
        const image = new Image()
        image.src = picture
        await image.decode()
        const [width, height] = [image.width * scale, image.height * scale].map(Math.round)
        const canvas = Object.assign(document.createElement('canvas'), { width, height })
        const drawing = canvas.getContext('2d')
        if (!drawing) throw new Error('No canvas')
        drawing.drawImage(image, 0, 0, canvas.width, canvas.height)
        // As an array of numbers, a million of them, they would take seconds to arrive.
        const pixels = drawing.getImageData(0, 0, canvas.width, canvas.height).data
        return { pixels, width: canvas.width, height: canvas.height }
      },
      { picture, scale },
    )
    const code = jsQR(pixels, width, height)
    if (code) return code.data
  }
}

/** Reads a QR code from the screen, as a phone held in front of it does. */
export async function scan(code: Locator): Promise<string | undefined> {
  const shot = await code.screenshot()
  return readCode(code.page(), `data:image/png;base64,${shot.toString('base64')}`)
}
