import { useMenu } from '@/hooks/data/menu'
import { buildStackHeaderOptions } from '../../ui/headers/stack-header'
import { AddMenu } from '../../ui/layers/add-menu'
import { addItems } from '../menu-forms'

export const servicesHeader = buildStackHeaderOptions({
  title: 'Services',
  headerRight: () => <AddServiceMenu />,
})

/** A student can't add to the menu of her school. */
function AddServiceMenu() {
  const { menu } = useMenu()
  return !menu?.isStudent && <AddMenu label="Add to the menu" items={addItems} />
}
