/*
 * Puts the parts of the other gallery modules under headings on one scrolling page. Two records
 * map a heading to a component: those in the first are drawn at once, those in the second only
 * after a press on their button. A new section needs an import and an entry in one of the records.
 * The sections get no props, so each has to bring its own data and state.
 */
import { type ComponentType, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { Button } from '../ui/buttons/button'
import { ThemedText } from '../ui/text/themed-text'
import { AvatarParts } from './avatars'
import { BusinessCardParts } from './business-cards'
import { ButtonParts } from './buttons'
import { CardListParts } from './card-list'
import { FieldParts } from './fields'
import { FilterParts } from './filters'
import { HeaderParts } from './headers'
import { MenuParts } from './menus'
import { PageColorParts } from './page-colors'
import { PageFontParts } from './page-fonts'
import { PagePartParts } from './page-parts'
import { PageTemplateParts } from './page-templates'
import { SettingParts } from './settings'
import { SheetParts } from './sheets'
import { StateParts } from './states'
import { SurfaceParts } from './surfaces'
import { TextParts } from './texts'
import { WallpaperParts } from './wallpapers'

/** Each shows some of the shared parts in every state. */
const sections: Record<string, ComponentType> = {
  Texts: TextParts,
  Buttons: ButtonParts,
  Surfaces: SurfaceParts,
  Avatars: AvatarParts,
  Headers: HeaderParts,
  Menus: MenuParts,
  Sheets: SheetParts,
  Fields: FieldParts,
  Filters: FilterParts,
  Settings: SettingParts,
  'Card list': CardListParts,
  'Rows and states': StateParts,
}

/** What the look of her page is made of. Each draws so much that it waits until it is opened. */
const pageSections: Record<string, ComponentType> = {
  'Business cards': BusinessCardParts,
  'Colours of her page': PageColorParts,
  'Fonts of her page': PageFontParts,
  'Lines and pages of her page': PagePartParts,
  'Templates of her page': PageTemplateParts,
  'Wallpapers of her page': WallpaperParts,
}

/** All shared parts on one page, for whoever builds a screen. It only exists in the browser. */
export function Gallery() {
  // Object.entries keeps the order in which the names were written, so the records also set the
  // order on the page. The names are keys as well. Parts has a capital letter because JSX would
  // take a lower-case name for a built-in element.
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        {Object.entries(sections).map(([name, Parts]) => (
          <View key={name} style={styles.section}>
            <ThemedText role="heading" type="subtitle">
              {name}
            </ThemedText>
            <Parts />
          </View>
        ))}
        {Object.entries(pageSections).map(([name, Parts]) => (
          <OpenedSection key={name} name={name} Parts={Parts} />
        ))}
      </ScrollView>
    </View>
  )
}

/**
 * Each section has its own state, so several can be open at the same time.
 */
function OpenedSection({ name, Parts }: { name: string; Parts: ComponentType }) {
  // Closing unmounts the parts and doesn't just hide them. What was typed or chosen inside is
  // gone, and opening again starts from the first state.
  const [isOpen, setOpen] = useState(false)
  return (
    <View style={styles.section}>
      <Button kind="secondary" label={name} expanded={isOpen} onPress={() => setOpen(!isOpen)} />
      {isOpen && <Parts />}
    </View>
  )
}

/**
 * The page fills the height it is given and the list scrolls within it. The larger gap parts the
 * sections, the smaller one the parts inside a section.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  content: { padding: spacing.l, gap: spacing.xxl },
  section: { gap: spacing.l },
})
