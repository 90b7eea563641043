/*
 * Shows the menu under a row of tabs, one for everything and one for each group. A press goes to
 * useFadingChoice, which holds the old choice for a tenth of a second while the list is pale, then
 * lets the new one through. The groups and items are worked out from the props on each render;
 * only the choice is kept as state, and by name. Tabs and list both follow the settled choice, so
 * they change together.
 */
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Pressable } from '../../../ui/buttons/pressable'
import { groupMenu, listMenu } from '../../content/menu-groups'
import { usePageLook } from '../../look/page-look'
import { Block, type SectionProps } from './block'
import { MenuRow } from './menu-row'
import { SectionTitle, Words } from './texts'

/** The name of a group, or null for her whole menu. */
type Choice = string | null

/** Her menu with its prices, all of it or one group at a time. */
export function EditorialServices({
  services,
  packages,
  memberships,
  addOns,
  menuSections,
  isFirstSection,
}: SectionProps) {
  const menu = { services, packages, memberships, addOns, menuSections }
  const groups = groupMenu(menu, 'editorial')
  const { chosen, isFading, choose } = useFadingChoice()
  // Looked up by name on each render, so changed items show at once. With null, or the name of a
  // group that has since gone, nothing is found: "All" is then selected and the whole menu is
  // listed.
  const group = groups.find(({ name }) => name === chosen)
  return (
    <View>
      <Block ground="accent" style={[styles.header, !isFirstSection && styles.topRounded]}>
        <View style={styles.title}>
          <SectionTitle id="pricing" color="secondary">
            SERVICES
          </SectionTitle>
        </View>
        <ScrollView
          horizontal
          role="tablist"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.tabs}
        >
          <Tab label="All" isSelected={!group} onPress={() => choose(null)} />
          {groups.map(({ name }) => (
            <Tab key={name} label={name} isSelected={name === group?.name} onPress={() => choose(name)} />
          ))}
        </ScrollView>
      </Block>
      <Block ground="wallpaperSecondary" style={[styles.list, isFading && styles.fading]}>
        {(group?.items ?? listMenu(menu, 'editorial')).map(item => (
          <MenuRow key={item.key} item={item} />
        ))}
      </Block>
    </View>
  )
}

/** What was chosen before stays for a moment and grows pale. */
function useFadingChoice() {
  // What the screen shows, which trails behind the choice below.
  const [chosen, setChosen] = useState<Choice>(null)
  // What was pressed last. On a press of "Hair" this is "Hair" at once while chosen is still null,
  // so the list fades; 100 ms later both are "Hair" and it is back at full strength.
  const [next, choose] = useState<Choice>(null)
  const isFading = next !== chosen
  // Each new choice clears the timer of the one before. Of two presses within 100 ms only the
  // second is ever shown, and going back to the shown group in that time simply ends the fading.
  useEffect(() => {
    const timer = setTimeout(() => setChosen(next), 100)
    return () => clearTimeout(timer)
  }, [next])
  return { chosen, isFading, choose }
}

type TabProps = { label: string; isSelected: boolean; onPress(): void }

function Tab({ label, isSelected, onPress }: TabProps) {
  const { primary } = usePageLook().colors
  return (
    <Pressable
      role="tab"
      label={label}
      selected={isSelected}
      onPress={onPress}
      style={[styles.tab, isSelected && { borderColor: primary }]}
    >
      <Words face="italic" color={isSelected ? 'primary' : 'secondary'} style={styles.tabText}>
        {label}
      </Words>
    </Pressable>
  )
}

/**
 * The tabs grow to fill the row, which centres them when they are few and still lets them scroll
 * when they are many. Each tab has a transparent border from the start, so selecting it changes a
 * colour and moves nothing.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 32, paddingBottom: 16 },
  topRounded: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  title: { paddingHorizontal: 20, paddingBottom: 16 },
  tabs: { flexGrow: 1, justifyContent: 'center', gap: 20, paddingHorizontal: 20 },
  tab: { minHeight: 44, justifyContent: 'center', borderBottomWidth: 2, borderColor: 'transparent' },
  tabText: { fontSize: 16 },
  list: {
    gap: 16,
    paddingVertical: 24,
    paddingHorizontal: 20,
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
  },
  fading: { opacity: 0.3 },
})
