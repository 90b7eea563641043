import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { addressQuery, changeAddress } from '@/hooks/data/address'
import { useLastAnswer } from '@/hooks/data/last-answer'
import { useUserId } from '@/hooks/data/user'
import { useRecent, useSettings } from '@/hooks/use-settings'
import { showAlert } from '@/platform/alert'
import type { AddressPart } from '@/platform/places/types'
import { type BusinessAddress, defaultAddress } from '@/services/account/address'
import { missingParts, toAddress } from './address-parts'

const place = ['street_address', 'apartment_suite', 'city', 'state', 'postal_code', 'country'] as const

type Options = {
  onSaved?(): void
  /** Marks missing fields before she has typed anything. */
  marksMissing?: boolean
}

/** Her address while she edits it. She can type before the stored one has loaded, but not save. */
export function useAddress({ onSaved, marksMissing = false }: Options) {
  const userId = useUserId()
  const read = useRecent(addressQuery(userId))
  const { data: address = defaultAddress, isCurrent } = useLastAnswer(addressQuery(userId), read.data)
  const settings = useSettings(address, {
    save: changes => changeAddress(userId, changes),
    failure: 'Failed to save address',
    onSaved,
    groups: [place],
  })
  const [isMarking, setMarking] = useState(marksMissing)
  const values = settings.values ?? defaultAddress
  const missing = missingParts(values)
  const lookUp = useMutation({ mutationFn: (place: Promise<AddressPart[]>) => place })
  // While a chosen place is being looked up, the new street still stands beside the old city.
  const canSave = isCurrent && !lookUp.isPending

  const change = (part: Partial<BusinessAddress>) => {
    settings.change(part)
    if (!Object.keys(part).some(field => field in missingParts(defaultAddress))) return
    setMarking(true)
    // What she types now must not be overwritten by a late look-up.
    lookUp.reset()
  }

  return {
    ...settings,
    read,
    canSave,
    isLookingUp: lookUp.isPending,
    values,
    missing: isMarking && isCurrent ? missing : {},
    change,
    /** Fills in the place she chose. If its details can't be loaded, nothing changes. */
    fillIn(place: Promise<AddressPart[]>, onFilled: () => void) {
      lookUp.mutate(place, {
        onSuccess(parts) {
          if (parts.length === 0) return
          change(toAddress(parts))
          onFilled()
        },
      })
    },
    async save() {
      if (!canSave) return
      setMarking(true)
      if (Object.keys(missing).length > 0) showAlert('Error', 'Please fill in all required fields')
      else if (settings.hasChanges) await settings.save()
      else onSaved?.()
    },
  }
}
