import type { Locator } from '@playwright/test'
import type { RgbColor } from '@/utils/page/colors'

/** Gives the colour at a place of what is drawn, in parts of its width and height. */
export async function readColors(drawn: Locator) {
  const picture = (await drawn.screenshot({ scale: 'css' })).toString('base64')
  const { width, height, data } = await drawn.page().evaluate(async source => {
    const image = new Image()
    image.src = `data:image/png;base64,${source}`
    await image.decode()
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')
    if (!canvas) throw new Error('No canvas')
    canvas.drawImage(image, 0, 0)
    return {
      width: image.width,
      height: image.height,
      // As text it comes back a hundred times faster than as numbers.
      data: Array.from(canvas.getImageData(0, 0, image.width, image.height).data, channel =>
        String.fromCharCode(channel),
      ).join(''),
    }
  }, picture)
  return (x: number, y: number): RgbColor => {
    const at = 4 * (Math.round(y * (height - 1)) * width + Math.round(x * (width - 1)))
    return { r: data.charCodeAt(at), g: data.charCodeAt(at + 1), b: data.charCodeAt(at + 2) }
  }
}
