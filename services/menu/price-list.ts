import { type PriceList, toPriceList } from '@/utils/price-list'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'

const operation = operationsOf('priceList')

/** Finds the services in a photo of her price list. `image` is a JPEG in base64, without a prefix. */
export const readPriceList = (image: string): Promise<PriceList> =>
  operation('readPriceList', {}, async () => {
    const list = toPriceList(await callMakerApi('/ai/serviceUploader', { body: { image } }))
    if (!list) throw new Error('The answer is no price list')
    return list
  })
