/*
 * Holds the tag fields that the create and edit forms share, with the conversions between a stored
 * photo and the form. `toTags` fills the fields, each edit reports its own part, and `fromTags`
 * turns them back for saving.
 */
import type { ImageTags } from '@/services/page/portfolio'
import { TextField } from '../../ui/fields/text-field'
import { ProductLinkList } from './product-link-list'
import { ServiceListSingle } from './service-list-single'

/** What she says about a photo, while she edits it. */
export type Tags = {
  service_id: number | null
  link_id: number | null
  caption: string
  custom_link_url: string
}

/**
 * Without a photo it gives the blank tags of a new one. Text fields need a string, so null becomes
 * ''.
 */
export const toTags = (photo?: ImageTags): Tags => ({
  service_id: photo?.service_id ?? null,
  link_id: photo?.link_id ?? null,
  caption: photo?.caption ?? '',
  custom_link_url: photo?.custom_link_url ?? '',
})

/**
 * "  " becomes null and " Gel " becomes "Gel". Naming the fields also leaves out `upload` and
 * `photos`, which the create form keeps among its values.
 */
export const fromTags = ({ service_id, link_id, caption, custom_link_url }: Tags): ImageTags => ({
  service_id,
  link_id,
  caption: caption.trim() || null,
  custom_link_url: custom_link_url.trim() || null,
})

type Props = { tags: Tags; onChange(part: Partial<Tags>): void }

export const TagFields = ({ tags, onChange }: Props) => (
  <>
    <ServiceListSingle selected={tags.service_id} onSelect={service_id => onChange({ service_id })} />
    <ProductLinkList selected={tags.link_id} onSelect={link_id => onChange({ link_id })} />
    <TextField
      label="Caption (optional)"
      placeholder="Add a caption..."
      multiline
      value={tags.caption}
      onChangeText={caption => onChange({ caption })}
    />
    <TextField
      label="Custom link (optional)"
      placeholder="https://..."
      inputMode="url"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="off"
      value={tags.custom_link_url}
      onChangeText={custom_link_url => onChange({ custom_link_url })}
    />
  </>
)
