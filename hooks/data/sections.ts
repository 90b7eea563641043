/*
 * Changes the sections of the menu through `useMenuChange`. Each action pairs a server call with
 * an `apply` that makes the same change in a menu without altering the old object. Renaming and
 * deleting need just the id for that, but adding has to wait for the records in the server's
 * answer.
 */
import type { MenuSectionRecord } from '@/services/menu/menu'
import { addSections, deleteSection, renameSection } from '@/services/menu/sections'
import { useMenuChange } from './menu'
import { useUserId } from './user'

/** Adds, renames and deletes the sections of her menu. */
export function useSectionActions() {
  const userId = useUserId()
  const change = useMenuChange()

  return {
    /** Trying again with the same draft key doesn't add a second one. */
    addSection(name: string, draftKey: string, onAdded?: (section: MenuSectionRecord) => void) {
      // Empty until the server has answered; `apply` then leaves the list as it was.
      let added: MenuSectionRecord[] = []
      return change({
        async save() {
          added = await addSections(userId, [{ name, draft_key: draftKey }])
          for (const section of added) onAdded?.(section)
        },
        // A section that is already in the list is taken out first, so it appears once, at the
        // end.
        apply: menu => ({
          ...menu,
          sections: [
            ...menu.sections.filter(one => added.every(({ menu_id }) => menu_id !== one.menu_id)),
            ...added,
          ],
        }),
        failure: 'An error occurred while adding the new section.',
      })
    },

    /** Its services move to "General". */
    deleteSection(menuId: number) {
      return change({
        save: () => deleteSection(userId, menuId),
        // Services refer to their section by `menu_id`. Without the reset to null, they would
        // point to a section that is gone.
        apply: menu => ({
          ...menu,
          sections: menu.sections.filter(({ menu_id }) => menu_id !== menuId),
          services: menu.services.map(one => (one.menu_id === menuId ? { ...one, menu_id: null } : one)),
        }),
        failure: 'An error occurred while deleting the section.',
      })
    },

    renameSection(menuId: number, name: string, failure = 'Unable to rename section. Please try again.') {
      return change({
        apply: menu => ({
          ...menu,
          sections: menu.sections.map(one => (one.menu_id === menuId ? { ...one, name } : one)),
        }),
        save: () => renameSection(userId, menuId, name),
        failure,
      })
    },
  }
}
