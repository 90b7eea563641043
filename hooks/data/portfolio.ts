import { queryOptions } from '@tanstack/react-query'
import { Image } from 'expo-image'
import { fetchPortfolioImages } from '@/services/account/profile'

export const portfolioQuery = (userId: string) =>
  queryOptions({
    queryKey: ['portfolioImages', userId],
    async queryFn() {
      const images = await fetchPortfolioImages(userId)
      // The first ones are there when she scrolls to them.
      void Image.prefetch(images.slice(0, 12).map(({ image_url }) => image_url))
      return images
    },
  })
