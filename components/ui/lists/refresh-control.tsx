import { RefreshControl as NativeRefreshControl, type RefreshControlProps } from 'react-native'
import { Colors } from '@/constants/colors'

/** Pull to refresh, for the `refreshControl` of a scroll view or a list. */
export function RefreshControl(props: RefreshControlProps) {
  return <NativeRefreshControl colors={[Colors.primary]} tintColor={Colors.primary} {...props} />
}
