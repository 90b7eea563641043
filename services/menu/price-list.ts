import { type PriceList, toPriceList } from '@/utils/price-list'
import { callMakerApi } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'

const operation = operationsOf('priceList')

/** Has the services read from a picture of her price list: the bare base64 text of a JPEG. */
export const readPriceList = (image: string): Promise<PriceList> =>
  operation('readPriceList', {}, async () => {
    const list = toPriceList(await callMakerApi('/ai/serviceUploader', { body: { image } }))
    if (!list) throw new Error('The answer is no price list')
    return list
  })
