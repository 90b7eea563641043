/*
 * Draws the price list: `groupMenu` sorts what she offers into named groups, and each becomes a
 * heading with its rows. The group's name is its React key, so two groups of one name would clash.
 */
import { StyleSheet, View } from 'react-native'
import { groupMenu } from '../../content/menu-groups'
import { useFluidSize } from '../../look/use-fluid-size'
import type { TemplateProps } from '../template-props'
import { MenuRow } from './menu-row'
import { Group, SectionTitle } from './texts'

/** Her menu with its prices. */
export function MinimalistServices({ services, packages, memberships, addOns, menuSections }: TemplateProps) {
  // Measured once here and handed down, so the group names share one size.
  const labelSize = useFluidSize()(0.04, 20, 28)
  const groups = groupMenu({ services, packages, memberships, addOns, menuSections }, 'minimalist')
  return (
    <View style={styles.groups}>
      <SectionTitle isLarge isAtRight>
        Pricing
      </SectionTitle>
      {groups.map(({ name, items }) => (
        <Group key={name} name={name} size={labelSize}>
          {items.map(item => (
            <MenuRow key={item.key} item={item} />
          ))}
        </Group>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({ groups: { gap: 24 } })
