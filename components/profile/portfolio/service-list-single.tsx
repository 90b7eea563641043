/*
 * Shows the tagged service in a selector that unfolds into a list of her services, grouped by
 * section. Whether the list is open is kept here, while the choice itself belongs to the parent
 * and returns through `selected`. Picking a service reports its id and folds the list; the clear
 * button reports null.
 */
import Feather from '@expo/vector-icons/Feather'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import Animated, { css } from 'react-native-reanimated'
import { Colors } from '@/constants/colors'
import { radius, spacing, touchSize } from '@/constants/layout'
import { useMenu } from '@/hooks/data/menu'
import { groupServices } from '@/utils/service-groups'
import { Pressable } from '../../ui/buttons/pressable'
import { DropdownChevron } from '../../ui/fields/dropdown'
import { Field } from '../../ui/fields/field'
import { useScrollingList } from '../../ui/forms/form-screen'
import { EmptyState } from '../../ui/states/empty-state'
import { LoadFailed } from '../../ui/states/load-failed'
import { LoadingRows } from '../../ui/states/loading-rows'
import { ThemedText } from '../../ui/text/themed-text'

/**
 * Null stands for no service, both as the current choice and as what the clear button reports.
 */
type Props = { selected: number | null; onSelect(serviceId: number | null): void }

/** The service that a photo shows. */
export function ServiceListSingle({ selected, onSelect }: Props) {
  // The menu decides what the open list holds: an error or loading rows without one, a hint if it
  // has no services, otherwise the groups. An error beside a menu that is already here isn't
  // shown.
  const { menu, error, refetch } = useMenu()
  const [isOpen, setOpen] = useState(false)
  useScrollingList(isOpen)
  // Undefined if nothing is selected, if the menu isn't loaded, or if the tagged service is no
  // longer in it. The text below tells the first case from the other two, so a tag is never shown
  // as missing just because its name can't be found.
  const chosen = menu?.services.find(({ service_id }) => service_id === selected)
  // Her menu may be out of reach.
  const name = selected === null ? 'Select a service' : (chosen?.name ?? 'A service is tagged')
  // The clear button stands beside the selector, not inside it, so clearing doesn't also open or
  // fold the list. It takes the place of the chevron: one shows with a selection, the other
  // without.
  return (
    <Field label="Tag Service">
      <View style={styles.selector}>
        <Pressable
          label={`Tag Service, ${name}`}
          expanded={isOpen}
          repeats
          onPress={() => setOpen(!isOpen)}
          style={styles.choice}
        >
          <Feather name="tag" size={18} color={Colors.icon} />
          <ThemedText
            numberOfLines={1}
            color={selected === null ? 'textSecondary' : 'text'}
            style={styles.name}
          >
            {name}
          </ThemedText>
          {selected === null && <DropdownChevron isOpen={isOpen} />}
        </Pressable>
        {selected !== null && (
          <Pressable label="Clear the service" onPress={() => onSelect(null)} style={styles.clear}>
            <Feather name="x" size={18} color={Colors.icon} />
          </Pressable>
        )}
      </View>
      {isOpen && (
        <Animated.View style={[styles.list, motion.unfold]}>
          <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled">
            {!menu && error && <LoadFailed error={error} onRetry={refetch} />}
            {!menu && !error && <LoadingRows count={3} bars={1} />}
            {menu?.services.length === 0 && (
              <EmptyState icon="tag" title="No services available" text="Go to services to add a new one" />
            )}
            {menu &&
              groupServices(menu).map(({ title, services }) => (
                <View key={title} role="radiogroup" aria-label={title}>
                  <ThemedText type="caption" weight="600" style={styles.title}>
                    {title}
                  </ThemedText>
                  {services.map(({ service_id, name }) => {
                    // Drives the radio state, the bold name, the background and the tick together,
                    // so they can't disagree. The `name` in this row is the service's own and
                    // hides the one of the selector.
                    const isChosen = service_id === selected
                    return (
                      <Pressable
                        key={service_id}
                        role="radio"
                        label={name}
                        checked={isChosen}
                        haptic
                        onPress={() => {
                          onSelect(service_id)
                          // Folding removes the list from the tree, so opening it again mounts it
                          // anew and plays the animation from the start.
                          setOpen(false)
                        }}
                        style={[styles.service, isChosen && styles.chosen]}
                      >
                        <ThemedText type="body" weight={isChosen ? '600' : undefined} style={styles.name}>
                          {name}
                        </ThemedText>
                        {isChosen && <Feather name="check-circle" size={18} color={Colors.primary} />}
                      </Pressable>
                    )
                  })}
                </View>
              ))}
          </ScrollView>
        </Animated.View>
      )}
    </Field>
  )
}

/**
 * Only the first frame is given; the animation ends at the element's normal look. Scaling from the
 * top edge makes the list seem to grow out of the selector. Folding has no animation, as the list
 * is simply unmounted.
 */
const motion = css.create({
  unfold: {
    transformOrigin: 'top',
    animationName: { from: { opacity: 0, transform: [{ scaleY: 0.9 }] } },
    animationDuration: 200,
    animationTimingFunction: 'ease-out',
  },
})

/**
 * The list grows with its content up to 250 points and scrolls inside beyond that. Its hidden
 * overflow keeps rows within the rounded corners. `name` takes the free width both in the selector
 * and in the rows, which pushes the icon after it to the far edge.
 */
const styles = StyleSheet.create({
  selector: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: radius.m,
    backgroundColor: Colors.backgroundTertiary,
  },
  choice: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.m,
  },
  name: { flex: 1 },
  clear: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  list: {
    maxHeight: 250,
    borderWidth: 1,
    borderColor: Colors.borderLight,
    borderRadius: radius.m,
    backgroundColor: Colors.background,
    overflow: 'hidden',
  },
  title: { paddingHorizontal: spacing.m, paddingTop: spacing.m, textTransform: 'uppercase' },
  service: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    paddingHorizontal: spacing.m,
  },
  chosen: { backgroundColor: Colors.highlight },
})
