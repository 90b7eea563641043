/*
 * Builds the rows for adding to the menu and maps each kind of menu entry to the form that edits
 * it. The rows are made once, when the module loads, but a path is opened only when a row is
 * pressed or a returned function is called. The full list and the students' list come from one
 * table, and adding and editing share one base folder.
 */
import { openPath } from '@/actions/open-path'
import type { MenuBlock } from '@/services/menu/sections'
import { entryId, type MenuEntry } from '@/services/menu/whole-menu'
import type { PopupMenuItem } from '../ui/layers/popup-menu'

const folder = '/main/dashboard/customize-profile/services'

type AddItem = Pick<PopupMenuItem, 'label' | 'icon' | 'onPress'>

const item = (label: string, icon: PopupMenuItem['icon'], form: string) => ({
  label,
  icon,
  path: `${folder}/${form}`,
})

/**
 * The students' filter looks for the isForStudents key, not for its value, so a row marked
 * isForStudents: false would still reach students. Leave the key out instead.
 */
const all = [
  item('Add a Service', 'scissors', 'service-create'),
  { ...item('Add a Package', 'layers', 'package-create'), isForStudents: true },
  { ...item('Add a Membership', 'repeat', 'membership-create'), isForStudents: true },
  item('Create an Add-On', 'plus-circle', 'addon-create'),
  item('Upload Service List', 'upload', 'service-upload-list'),
]

const toItems = (items: ReturnType<typeof item>[]): AddItem[] =>
  items.map(({ label, icon, path }) => ({ label, icon, onPress: () => openPath(path) }))

/** Everything that she can add to her menu. */
export const addItems = toItems(all)

/** The services and their add-ons are a matter of the school. */
export const addItemsOfStudents = toItems(all.filter(one => 'isForStudents' in one))

export const openAddOnForm = () => openPath(`${folder}/addon-create`)

const editors: Record<MenuBlock['type'], { path: string; parameter: string }> = {
  services: { path: `${folder}/service-details`, parameter: 'serviceId' },
  packages: { path: `${folder}/package-edit`, parameter: 'packageId' },
  memberships: { path: `${folder}/membership-edit`, parameter: 'membershipId' },
  addOns: { path: `${folder}/addon-edit`, parameter: 'addOnId' },
}

/** Returns what opens the form of an entry. */
export function editorOf(type: MenuBlock['type'], entry: MenuEntry): () => void {
  // The parameter's name differs by kind. If entryId gives 7 for a package, the form opens with
  // packageId set to '7'.
  const { path, parameter } = editors[type]
  return () => openPath(path, { params: { [parameter]: String(entryId(entry)) } })
}
