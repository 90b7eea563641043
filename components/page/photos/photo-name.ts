/** What screen readers call a photo. Without a caption it is known by its place among the others. */
export const photoName = <Photo extends { caption: string | null }>(photo: Photo, photos: Photo[]): string =>
  photo.caption?.trim() || `Photo ${photos.indexOf(photo) + 1}`
