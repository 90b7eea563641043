/*
 * Lays a dark strip over the foot of a photo with its caption, the service it shows and up to two
 * links. Tags are stored on the photo as ids, and `PhotoTags` looks them up in the lists it is
 * given. Both kinds of link are drawn by `TagLink`, which opens the address when pressed.
 */
import Ionicons from '@expo/vector-icons/Ionicons'
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { openTypedLink } from '@/actions/open-typed-link'
import { radius, spacing, touchSize } from '@/constants/layout'
import type { ProfileLink } from '@/services/page/links'
import type { OfferedService } from '@/services/page/offers'
import type { PortfolioImage } from '@/services/page/portfolio'
import { formatMoney, fromDollars } from '@/utils/money'
import { Pressable } from '../../ui/buttons/pressable'
import { ThemedText } from '../../ui/text/themed-text'

/** What photos can be tagged with. A template that leaves these out shows only captions and links of their own. */
export type Tagged = { services?: OfferedService[]; links?: ProfileLink[] }

export function PhotoTags({ photo, services = [], links = [] }: Tagged & { photo: PortfolioImage }) {
  // Added to the strip's own padding, so that the words stay above the home indicator while the
  // dark ground still reaches the lower edge.
  const { bottom } = useSafeAreaInsets()
  const caption = photo.caption?.trim()
  // An id that isn't in the list, or a list that was left out, finds nothing, and the row is
  // dropped without a message.
  const service = services.find(({ service_id }) => service_id === photo.service_id)
  // Trimmed like the caption, so one of mere spaces counts as none.
  const ownLink = photo.custom_link_url?.trim()
  const link = links.find(({ id }) => id === photo.link_id)
  // Without this, an untagged photo would still be darkened at its foot by the padding of an empty
  // strip.
  if (!caption && !service && !ownLink && !link) return null
  return (
    <View style={[styles.tags, { paddingBottom: bottom + spacing.l }]}>
      {caption && (
        <ThemedText type="body" numberOfLines={3} style={styles.text}>
          {caption}
        </ThemedText>
      )}
      {service && (
        <View style={styles.service}>
          <ThemedText type="body" weight="600" numberOfLines={1} style={[styles.text, styles.name]}>
            {service.name}
          </ThemedText>
          <ThemedText type="body" style={[styles.text, styles.price]}>
            {formatMoney(fromDollars(service.price))}
          </ThemedText>
        </View>
      )}
      {ownLink && <TagLink icon="link-outline" name="Open link" url={ownLink} />}
      {link && <TagLink icon="link" name={link.name || 'Open link'} url={link.url} />}
    </View>
  )
}

type LinkProps = { icon: ComponentProps<typeof Ionicons>['name']; name: string; url: string | null }

/**
 * The name is cut to one line on screen, but screen readers get it whole through `label`.
 */
const TagLink = ({ icon, name, url }: LinkProps) => (
  <Pressable
    role="link"
    label={name}
    pressedOpacity={0.8}
    onPress={() => openTypedLink(url)}
    style={styles.link}
  >
    <Ionicons name={icon} size={18} color="white" />
    <ThemedText type="body" weight="600" numberOfLines={1} style={[styles.text, styles.name]}>
      {name}
    </ThemedText>
  </Pressable>
)

/**
 * `name` takes the width that is left, which pushes the price to the right edge and shortens a
 * long name instead of the price.
 */
const styles = StyleSheet.create({
  tags: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    gap: spacing.m,
    padding: spacing.l,
    // The photo may reach below the words, and it may be white.
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  text: { color: 'white' },
  service: { flexDirection: 'row', gap: spacing.m },
  name: { flex: 1 },
  price: { opacity: 0.9 },
  link: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
    borderRadius: radius.m,
    backgroundColor: 'rgba(255, 255, 255, 0.16)',
  },
})
