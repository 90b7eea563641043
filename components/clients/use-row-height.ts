import { useWindowDimensions } from 'react-native'

/** The same height for all rows of a list. Its part that is text grows with the phone's text size. */
export const useRowHeight = ({ text, rest }: { text: number; rest: number }) =>
  text * useWindowDimensions().fontScale + rest
