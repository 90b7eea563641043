/*
 * Draws the bar above an onboarding screen: a way back on the left, the progress in the middle and
 * an empty box on the right. The way back is either a sign-out or ordinary navigation that also
 * moves the remembered step back by one. The progress row is derived from the current step alone
 * and holds no state.
 */
import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { logOut } from '@/actions/log-out'
import { Colors } from '@/constants/colors'
import { touchSize } from '@/constants/layout'
import { useSupabase } from '@/hooks/data/user'
import { setOnboardStep } from '@/services/account/onboarding'
import { BackButton } from '../../ui/buttons/back-button'
import { Pressable } from '../../ui/buttons/pressable'

type Props = {
  /** 1 to 4. Without it no progress is shown. */
  currentStep?: number
  /** Going back abandons onboarding and signs her out. */
  signOutBack?: boolean
  /** Where the back button leads when there is no screen to go back to. */
  backFallbackPath?: string
}

/**
 * On an ordinary way back, the remembered step is lowered too: leaving step 3 stores 2, so a
 * restart does not bring her back to the step she left. Without a currentStep nothing is stored.
 */
export function OnboardHeader({ currentStep, signOutBack = false, backFallbackPath }: Props) {
  const { top } = useSafeAreaInsets()
  const { userId } = useSupabase()
  const chevron = <Feather name="chevron-left" size={28} color={Colors.textPrimary} />
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      {signOutBack ? (
        <Pressable label="Back" haptic onPress={() => logOut(userId)} style={styles.side}>
          {chevron}
        </Pressable>
      ) : (
        <BackButton
          label="Back"
          fallbackPath={backFallbackPath}
          onLeave={() => currentStep && setOnboardStep(currentStep - 1)}
          style={styles.side}
        >
          {chevron}
        </BackButton>
      )}
      {currentStep ? <ProgressTracker currentStep={currentStep} /> : null}
      <View style={styles.side} />
    </View>
  )
}

/**
 * The single source for the number of dots, the label and the progress bar's maximum. A fifth step
 * would also need its own screen and an entry among the later steps of the profile screen.
 */
const steps = [1, 2, 3, 4]

/**
 * With currentStep 3, dots 1 and 2 are filled and ticked, dot 3 is tinted and dot 4 is plain. The
 * connector belongs to the dot on its right, so those before 2 and 3 are coloured, the one before
 * 4 is not, and step 1 has none.
 */
function ProgressTracker({ currentStep }: { currentStep: number }) {
  return (
    <View
      role="progressbar"
      aria-label={`Step ${currentStep} of ${steps.length}`}
      aria-valuemin={1}
      aria-valuemax={steps.length}
      aria-valuenow={currentStep}
      style={styles.tracker}
    >
      {steps.map(step => (
        <View key={step} style={styles.tracker}>
          {step > 1 && <View style={[styles.connector, step <= currentStep && styles.passed]} />}
          <View
            style={[styles.dot, step < currentStep && styles.done, step === currentStep && styles.current]}
          >
            {step < currentStep && <Feather name="check" size={8} color={Colors.textInverse} />}
          </View>
        </View>
      ))}
    </View>
  )
}

/**
 * Both side boxes have the same width, which keeps the progress row centred under space-between.
 * The suffixes CC and 50 are hexadecimal opacity, about 80% and 31%, so Colors.primary must be
 * written as a six-digit hex colour for them to work.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: Colors.background,
  },
  side: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  tracker: { flexDirection: 'row', alignItems: 'center' },
  connector: { width: 40, height: 2, backgroundColor: Colors.backgroundTertiary },
  passed: { backgroundColor: `${Colors.primary}CC` },
  dot: {
    width: 14,
    height: 14,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.cardBackground,
  },
  done: { backgroundColor: Colors.primary },
  current: { backgroundColor: `${Colors.primary}50` },
})
