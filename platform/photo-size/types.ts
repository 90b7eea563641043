/** Tells how large a photo is before it is drawn. Fails if the photo can't be had. */
export type MeasurePhoto = (url: string) => Promise<{ width: number; height: number }>
