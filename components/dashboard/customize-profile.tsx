import { openPath } from '@/actions/open-path'
import { profileSections } from '../profile/profile-sections'
import type { FeatherName } from '../ui/buttons/button'
import { LinkCard } from '../ui/buttons/link-card'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'
import { Section } from './section'

const hub = '/main/dashboard/customize-profile'

/** The groups of settings that have a card on the dashboard, and how it looks. */
const looks: Record<string, { icon: FeatherName; description: string }> = {
  profile: { icon: 'user', description: 'Edit profile & portfolio' },
  business: { icon: 'briefcase', description: 'Address, hours & policies' },
  booking: { icon: 'calendar', description: 'Online booking & forms' },
  communication: { icon: 'message-square', description: 'Text balance & settings' },
}

/** A group with a single screen opens it directly, so that nobody has to choose from a list of one. */
const cards = profileSections.flatMap(({ id, title, cards: [only, ...others] }) => {
  const look = looks[id]
  if (!look || !only) return []
  if (!others.length) {
    const { name, icon, description, route } = only
    return { title: name, icon, description, open: () => openPath(route) }
  }
  return { title, ...look, open: () => openPath(hub, { params: { source: 'dashboard', section: id } }) }
})

export const CustomizeProfile = () => (
  <Section title="Customize Your Profile" right={<SeeAll />}>
    {cards.map(({ open, ...card }) => (
      <LinkCard ground="grey" key={card.title} {...card} onPress={open} />
    ))}
  </Section>
)

const SeeAll = () => (
  <Pressable label="See All" role="link" haptic hitSlop={12} onPress={() => openPath(hub)}>
    <ThemedText type="body" color="primary" weight="600">
      See All
    </ThemedText>
  </Pressable>
)
