import { queryOptions } from '@tanstack/react-query'
import { readImageColors } from '@/platform/image-colors'

/** The main colours of a picture. They never change, since a new picture has a new address. */
export const imageColorsQuery = (url: string) =>
  queryOptions({
    queryKey: ['imageColors', url],
    queryFn: () => readImageColors(url),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
  })
