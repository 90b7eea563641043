/*
 * Shows the glass surfaces over a colourful picture, followed by the loading state and two QR
 * codes. The picture is handed to the blur as its backdrop while the glass samples are its
 * children, so each sample can be judged by what shows through it. The samples differ in tint,
 * border and fallback colour, and the buttons among them do nothing when pressed.
 */
import Feather from '@expo/vector-icons/Feather'
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import { PlusButton } from '../ui/buttons/plus-button'
import { Loading } from '../ui/states/loading'
import { BlurBackdrop } from '../ui/surfaces/blur'
import { GlassBackground, GlassCircle, GlassContainer } from '../ui/surfaces/glass-container'
import { QrCode } from '../ui/surfaces/qr-code'
import { ThemedText } from '../ui/text/themed-text'

/**
 * Both codes hold the same link, so what differs between them comes from the colour, corners and
 * logo alone.
 */
const link = 'https://orvi.example/maya'

/**
 * The settings button is given a radius of 19 for a container of 38, half its size, which makes it
 * a full circle.
 */
export function SurfaceParts() {
  return (
    <>
      <View>
        <BlurBackdrop backdrop={<Picture />}>
          <View style={styles.surfaces}>
            <GlassContainer style={styles.padded}>
              <ThemedText>Glass, as it is</ThemedText>
            </GlassContainer>
            <GlassContainer
              style={styles.padded}
              borderRadius={14}
              showBorder
              androidFallbackColor="rgba(255, 255, 255, 0.3)"
              tintColor={Colors.primary}
            >
              <ThemedText>Clearer, with a tint and a border</ThemedText>
            </GlassContainer>
            <View style={styles.padded}>
              <GlassBackground borderRadius={14} androidFallbackColor="rgba(255, 255, 255, 0.15)" />
              <ThemedText>Only the glass, behind a card</ThemedText>
            </View>
            <View style={styles.row}>
              <GlassCircle>
                <Feather name="clock" size={22} color={Colors.textPrimary} />
              </GlassCircle>
              <GlassCircle isPrimary>
                <Feather name="plus" size={24} color={Colors.textInverse} />
              </GlassCircle>
              <PlusButton onPress={() => {}} />
              <PlusButton
                label="Settings"
                iconName="settings"
                iconSize={22}
                containerSize={38}
                radius={19}
                onPress={() => {}}
              />
              <PlusButton disabled onPress={() => {}} />
            </View>
          </View>
        </BlurBackdrop>
      </View>
      <View style={styles.loading}>
        <Loading />
      </View>
      <View style={styles.row}>
        <QrCode link={link} label="QR code" moduleSize={5} margin={10} />
        <QrCode
          link={link}
          label="QR code with the app's mark"
          moduleSize={5}
          margin={10}
          color={Colors.primary}
          cornerRadius={16}
          logo={{ scale: 0.8, inset: 4 }}
        />
      </View>
    </>
  )
}

/**
 * Gives the glass something detailed to cover, since over a plain colour a blur could hardly be
 * seen. The sixteen lines of text are cut off where they pass the fixed height.
 */
function Picture() {
  return (
    <LinearGradient
      colors={[Colors.accent1, Colors.warning, Colors.success, Colors.secondary]}
      style={styles.picture}
    >
      {Array.from({ length: 16 }, (_, line) => (
        <ThemedText key={line} type="defaultSemiBold">
          What lies behind shows through the glass
        </ThemedText>
      ))}
    </LinearGradient>
  )
}

/**
 * The samples are laid over their parent and so add no height of their own; the picture brings the
 * 400 points. The loading state gets a box of 120 for a similar reason: it has a definite space to
 * sit in.
 */
const styles = StyleSheet.create({
  picture: { height: 400, overflow: 'hidden' },
  surfaces: { ...StyleSheet.absoluteFill, padding: spacing.l, gap: spacing.l },
  padded: { padding: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
  loading: { height: 120 },
})
