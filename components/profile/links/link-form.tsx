/*
 * Shows the form for a link on her page, used both to add one and to edit one. The edit screen
 * first finds the link in the loaded list and hands it to the form, while the create screen passes
 * nothing, and that absence is what selects adding throughout. Stored fields are turned into a
 * draft with separate places for a platform and a title, and the draft is turned back into one
 * name for saving. Saving runs through the form's `submit`, which supplies the draft key to the
 * mutation.
 */
import Feather from '@expo/vector-icons/Feather'
import { useMutation } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { addLink, changeLink, linksQuery, useLinks } from '@/hooks/data/links'
import { queryClient } from '@/hooks/data/query-client'
import { useUserId } from '@/hooks/data/user'
import { useForm } from '@/hooks/use-form'
import { showAlert } from '@/platform/alert'
import type { LinkFields, ProfileLink } from '@/services/page/links'
import { outcomeOf } from '@/utils/outcome'
import { fieldsToSave } from '@/utils/records'
import { whyNot } from '@/utils/refusal'
import { SocialIcon } from '../../page/social-icon'
import { Pressable } from '../../ui/buttons/pressable'
import { Field } from '../../ui/fields/field'
import { Input } from '../../ui/fields/input'
import { FormSheet } from '../../ui/forms/form-sheet'
import { UnreadSheet } from '../../ui/sheets/unread-sheet'
import { MissingEntry } from '../../ui/states/missing-entry'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * Without `shown`, the form starts empty and saves with `addLink`.
 */
export const LinkCreateScreen = () => <LinkForm />

/**
 * The form is mounted only once its link is found, since its draft is built from the stored
 * values. Until the list is there, the sheet shows the waiting or failed state with a retry.
 */
export function LinkEditScreen({ linkId }: { linkId: number }) {
  const { links, error, refetch } = useLinks()
  if (!links) return <UnreadSheet title="Edit Link" error={error} onRetry={refetch} />
  // A link that is no longer in the list, for example because it was deleted elsewhere, ends in
  // the "not found" message instead of an empty form that would add a new one.
  const link = links.find(({ id }) => id === linkId)
  return link ? <LinkForm shown={link} /> : <MissingEntry message="Link not found." />
}

/**
 * `as const` keeps each section and icon as a literal type, so `change` accepts the section and
 * `TypeProps` can be derived from this list.
 */
const types = [
  { section: 'social', label: 'Socials', icon: 'users' },
  { section: 'product', label: 'My Links', icon: 'shopping-bag' },
] as const

/**
 * These strings are saved as the link's name and also pick the icon. Rewording one would leave
 * links saved under the old spelling with no platform checked.
 */
const platforms = ['Instagram', 'Facebook', 'Threads', 'Pinterest', 'TikTok', 'Snapchat']

/** The name of a link is one of the platforms or what she types, so that changing the type loses neither. */
const draftOf = ({ section, name, url }: LinkFields) => ({
  section,
  platform: section === 'social' ? name : '',
  title: section === 'product' ? name : '',
  url,
})

/**
 * The form knows two types, so each section other than "social" is edited as a product link.
 * Missing names and addresses become empty text, which the inputs need.
 */
const fieldsOf = ({ section, name, url }: ProfileLink): LinkFields => ({
  section: section === 'social' ? 'social' : 'product',
  name: name ?? '',
  url: url ?? '',
})

/** Changes a link, or adds one. */
function LinkForm({ shown }: { shown?: ProfileLink }) {
  // The user id is part of the key under which the links are cached, and both saving calls need it
  // too.
  const userId = useUserId()
  // The starting point of the draft, and later what the edited fields are compared with.
  const stored: LinkFields = shown ? fieldsOf(shown) : { section: 'social', name: '', url: '' }
  // Each link has a draft of its own, such as `link_7`, and adding uses `link_new`. For a new
  // link, `isSaved` looks in the cached list for a link that carries the draft's key. It reads the
  // cache without fetching, and with no list cached the answer is false.
  const form = useForm(`link_${shown?.id ?? 'new'}`, draftOf(stored), {
    isSaved: shown
      ? undefined
      : key =>
          queryClient.getQueryData(linksQuery(userId).queryKey)?.some(({ draft_key }) => draft_key === key) ??
          false,
  })
  const { values, change } = form
  const { section, platform, title, url } = values
  // Only the name belonging to the chosen type is saved. With platform "Instagram" and title
  // "Shop", the type "product" saves "Shop", and switching back to "social" gives "Instagram"
  // again. The address is shared by both types.
  const fields = { section, name: section === 'social' ? platform : title, url }

  // Adding passes the draft key along, so that the saved link can be recognised by `isSaved`
  // above. Editing doesn't need it, because the link already has an id.
  const { mutateAsync } = useMutation({
    async mutationFn(draftKey: string) {
      if (!shown) return addLink(userId, fields, draftKey)
      // Only the fields to be saved are sent. If there are none, the request is skipped and the
      // save still counts as successful, so she can press Save on an unchanged link.
      const changes = fieldsToSave(shown, fields, stored)
      if (Object.keys(changes).length > 0) await changeLink(userId, shown.id, changes)
    },
    // The alert doesn't swallow the failure: the promise of `mutateAsync` still rejects, and
    // `outcomeOf` takes it from there for `submit`.
    onError: error => showAlert('Error', whyNot(error, `Unable to ${shown ? 'update' : 'add'} link.`)),
  })

  // Save is disabled while the chosen type has no name. Someone who has picked a platform and then
  // switches to "My Links" must type a title before she can save.
  return (
    <FormSheet
      form={form}
      title={shown ? 'Edit Link' : 'Add Link'}
      disabled={fields.name === ''}
      onSave={() => form.submit(draftKey => outcomeOf(mutateAsync(draftKey)))}
    >
      <Field label="Link Type">
        <View role="radiogroup" aria-label="Link Type" style={styles.types}>
          {types.map(type => (
            <TypeButton
              key={type.section}
              {...type}
              checked={type.section === section}
              onPress={() => change({ section: type.section })}
            />
          ))}
        </View>
      </Field>
      {section === 'social' ? (
        <>
          <Field label="Social Platform">
            <View role="radiogroup" aria-label="Social Platform" style={styles.platforms}>
              {platforms.map(name => (
                <Pressable
                  key={name}
                  role="radio"
                  label={name}
                  checked={name === platform}
                  haptic
                  onPress={() => change({ platform: name })}
                  style={[styles.platform, name === platform && styles.chosen]}
                >
                  <View style={styles.icon}>
                    <SocialIcon name={name} size={20} color={Colors.textSecondary} />
                  </View>
                  <ThemedText type="body" weight="500">
                    {name}
                  </ThemedText>
                </Pressable>
              ))}
            </View>
          </Field>
          <Field label="Profile URL">
            <AddressInput
              label="Profile URL"
              placeholder="Paste your profile URL"
              value={url}
              onChangeText={url => change({ url })}
            />
          </Field>
        </>
      ) : (
        <Field label="Add Link">
          <Input
            label="Link title"
            placeholder="Link title"
            value={title}
            onChangeText={title => change({ title })}
          />
          <AddressInput
            label="Link URL"
            placeholder="Paste your link URL"
            value={url}
            onChangeText={url => change({ url })}
          />
        </Field>
      )}
    </FormSheet>
  )
}

type AddressProps = { label: string; placeholder: string; value: string; onChangeText(url: string): void }

/**
 * Addresses are typed without capitals or corrections, since either could change where the link
 * leads. The caller's props come last and would win over these defaults.
 */
const AddressInput = (input: AddressProps) => (
  <Input inputMode="url" autoCapitalize="none" autoCorrect={false} autoComplete="off" {...input} />
)

/**
 * Label and icon are taken from `types`, so a new entry there is accepted here without a change.
 */
type TypeProps = Pick<(typeof types)[number], 'label' | 'icon'> & { checked: boolean; onPress(): void }

/**
 * `press` still contains the label, so the same text names the button for screen readers and is
 * drawn inside it.
 */
const TypeButton = ({ icon, checked, ...press }: TypeProps) => (
  <Pressable role="radio" checked={checked} haptic {...press} style={[styles.type, checked && styles.raised]}>
    <Feather name={icon} size={16} color={checked ? Colors.textPrimary : Colors.textSecondary} />
    <ThemedText
      type="label"
      weight={checked ? '700' : '500'}
      color={checked ? 'textPrimary' : 'textSecondary'}
    >
      {press.label}
    </ThemedText>
  </Pressable>
)

/**
 * A platform asks for 40% of the row and may grow. Two fit beside each other and a third would
 * need 120%, so the six platforms wrap into rows of two that fill the width.
 */
const styles = StyleSheet.create({
  types: {
    flexDirection: 'row',
    padding: spacing.xs,
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  type: {
    flex: 1,
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s,
    borderRadius: radius.s,
  },
  raised: { backgroundColor: Colors.background, boxShadow: '0 1px 3px rgba(0, 0, 0, 0.15)' },
  platforms: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
  platform: {
    flexGrow: 1,
    flexBasis: '40%',
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
  },
  icon: { width: 24, alignItems: 'center' },
  chosen: { borderColor: Colors.primary, backgroundColor: Colors.highlight },
})
