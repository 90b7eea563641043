import { useState } from 'react'
import { addressQuery, changeAddress } from '@/hooks/data/address'
import { useUserId } from '@/hooks/data/user'
import { useCopy, useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import { type BusinessAddress, defaultAddress, recallAddress } from '@/services/account/address'
import { missingParts } from '@/utils/address'

type Options = {
  onSaved?(): void
  /** Shows what is missing before she has typed anything. */
  marksMissing?: boolean
}

/** Her address, to be edited. She may type while it is still being read; saving waits for that. */
export function useAddress({ onSaved, marksMissing = false }: Options) {
  const userId = useUserId()
  const read = useRecent(addressQuery(userId))
  const copy = useCopy(recallAddress)
  const settings = useSettings(read.data ?? copy ?? defaultAddress, {
    save: changes => changeAddress(userId, changes),
    failure: 'Failed to save address',
    onSaved,
  })
  const [isMarking, setMarking] = useState(marksMissing)
  const isRead = read.data !== undefined
  const values = settings.values ?? defaultAddress
  const missing = missingParts(values)

  return {
    ...settings,
    read,
    isRead,
    values,
    missing: isMarking && isRead ? missing : {},
    change(part: Partial<BusinessAddress>) {
      settings.change(part)
      if (Object.keys(part).some(field => field in missingParts(defaultAddress))) setMarking(true)
    },
    async save() {
      if (!isRead) return
      setMarking(true)
      if (Object.keys(missing).length > 0) showAlert('Error', 'Please fill in all required fields')
      else if (settings.hasChanges) await settings.save()
      else onSaved?.()
    },
  }
}
