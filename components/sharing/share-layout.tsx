import { Slot } from 'expo-router'

/** One sheet, in which the code takes the place of the link. */
export const ShareLayout = () => <Slot />
