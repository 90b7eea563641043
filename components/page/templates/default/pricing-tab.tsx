/*
 * Lists the menu in titled groups, each item as a card that can unfold. The groups are turned into
 * the sections a SectionList expects, and the open cards are remembered here by kind, since the
 * cards hold no open state of their own.
 */
import { useState } from 'react'
import { SectionList, StyleSheet } from 'react-native'
import { groupMenu } from '../../content/menu-groups'
import type { MenuItem } from '../../content/menu-items'
import { PricingEmptyState } from '../../prompts/section-prompts'
import type { TemplateProps } from '../template-props'
import { GroupTitle } from './cards'
import { MenuCard } from './menu-card'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/** Her menu with its prices. What a card says beyond that unfolds when it is pressed. */
export function PricingTab({ services, packages, memberships, addOns, menuSections }: TemplateProps) {
  const layout = useDefaultTemplateLayout()
  const groups = groupMenu({ services, packages, memberships, addOns, menuSections }, 'default')
  // The place travels with the section because the header renderer isn't given an index. It keeps
  // the extra margin off the first title.
  const sections = groups.map(({ name, items }, place) => ({ key: name, place, data: items }))
  /** At most one of each kind is open. */
  const [opened, setOpened] = useState<Partial<Record<MenuItem['kind'], string>>>({})

  return (
    <SectionList
      sections={sections}
      keyExtractor={({ key }) => key}
      windowSize={7}
      nestedScrollEnabled
      stickySectionHeadersEnabled={false}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        paddingHorizontal: layout.contentPaddingHorizontal,
        paddingBottom: layout.contentPaddingBottom,
      }}
      ListEmptyComponent={PricingEmptyState}
      renderSectionHeader={({ section }) => (
        <GroupTitle style={section.place > 0 && styles.later}>{section.key}</GroupTitle>
      )}
      renderItem={({ item }) => {
        const { kind, key } = item
        const isOpen = opened[kind] === key
        // Pressing an open card clears only its own kind, so an open service stays open when a
        // package is pressed. As renderItem reads the opened state, each press gives the list a
        // new function, and that makes it draw its rows again.
        return (
          <MenuCard
            item={item}
            isOpen={isOpen}
            onPress={() => setOpened({ ...opened, [kind]: isOpen ? undefined : key })}
          />
        )
      }}
    />
  )
}

const styles = StyleSheet.create({ later: { marginTop: 24 } })
