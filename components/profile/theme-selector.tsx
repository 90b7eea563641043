/*
 * Draws the themes as round gradient previews in a radio group. It keeps no state: the tile whose
 * id equals `selectedThemeId` is marked, and a press hands an id to the parent.
 */
import Feather from '@expo/vector-icons/Feather'
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { PROFILE_THEMES } from '@/constants/profile-themes'
import { Pressable } from '../ui/buttons/pressable'
import { ThemedText } from '../ui/text/themed-text'

type Props = { selectedThemeId: number; onSelectTheme(themeId: number): void }

/**
 * An id that matches no theme leaves every tile unmarked.
 */
export const ThemeSelector = ({ selectedThemeId, onSelectTheme }: Props) => (
  <View role="radiogroup" aria-label="Theme" style={styles.tiles}>
    {PROFILE_THEMES.map(({ id, name, colors }) => {
      const isSelected = id === selectedThemeId
      return (
        <Pressable
          key={id}
          role="radio"
          label={name}
          checked={isSelected}
          haptic
          onPress={() => onSelectTheme(id)}
          style={styles.tile}
        >
          <View style={[styles.ring, isSelected && styles.selected]}>
            <LinearGradient colors={[...colors, '#FFFFFF']} style={styles.preview}>
              {isSelected && (
                <View style={styles.mark}>
                  <Feather name="check" size={16} color="white" />
                </View>
              )}
            </LinearGradient>
          </View>
          <ThemedText
            type="small"
            weight={isSelected ? '600' : undefined}
            color={isSelected ? 'textPrimary' : 'textSecondary'}
            style={styles.name}
          >
            {name}
          </ThemedText>
        </Pressable>
      )
    })}
  </View>
)

/**
 * Three tiles of 33.3% make 99.9%, so the third still fits in the row. The radii are half the
 * sizes, which makes circles: the ring is 78 + 2 × (3 + 2) = 88 wide with radius 44, the mark 16 +
 * 2 × 6 = 28 with radius 14. The ring's border is there but transparent when not selected, so
 * choosing a tile changes its colour without moving anything.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: spacing.l },
  tile: { width: '33.3%', alignItems: 'center', gap: spacing.s },
  ring: { padding: 3, borderWidth: 2, borderColor: 'transparent', borderRadius: 44 },
  selected: { borderColor: Colors.iconLight },
  preview: {
    width: 78,
    height: 78,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 39,
    overflow: 'hidden',
  },
  mark: { padding: 6, borderRadius: 14, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  name: { textAlign: 'center' },
})
