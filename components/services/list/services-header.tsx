import { useMenu } from '@/hooks/data/menu'
import { AddMenu } from '../../ui/add-menu'
import { buildStackHeaderOptions } from '../../ui/stack-header'
import { addItems } from '../menu-forms'
import { searchMenuFor } from './menu-search'

/** Of the screen with her menu. */
export const servicesHeader = buildStackHeaderOptions({
  title: 'Services',
  headerSearchBarOptions: {
    placeholder: 'Search services',
    onChangeText: ({ nativeEvent }) => searchMenuFor(nativeEvent.text),
    onCancelButtonPress: () => searchMenuFor(''),
    onClose: () => searchMenuFor(''),
    hideWhenScrolling: true,
    autoCapitalize: 'none',
  },
  headerRight: () => <AddServiceMenu />,
})

/** A student can't add to the menu of her school. */
function AddServiceMenu() {
  const { menu } = useMenu()
  return !menu?.isStudent && <AddMenu label="Add to the menu" items={addItems} />
}
