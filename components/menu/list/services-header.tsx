import { useMenu } from '@/hooks/data/menu'
import { buildStackHeaderOptions } from '../../ui/headers/stack-header'
import { AddMenu } from '../../ui/layers/add-menu'
import { addItems, addItemsOfStudents } from '../menu-forms'

export const servicesHeader = buildStackHeaderOptions({
  title: 'Services',
  headerRight: () => <AddServiceMenu />,
})

/** Waits until it is certain whose menu this is: a student can't add to the services of her school. */
function AddServiceMenu() {
  const { menu, isCurrent } = useMenu()
  if (!menu || !isCurrent) return null
  return <AddMenu label="Add to the menu" items={menu.isStudent ? addItemsOfStudents : addItems} />
}
