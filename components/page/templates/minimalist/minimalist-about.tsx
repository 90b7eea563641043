import Feather from '@expo/vector-icons/Feather'
import { StyleSheet, View } from 'react-native'
import { openTypedLink } from '@/actions/open-typed-link'
import type { PolicyTexts } from '@/services/page/profile-data'
import { DAYS_OF_WEEK } from '@/utils/weekly-hours'
import { Pressable } from '../../../ui/buttons/pressable'
import { addressLines, toMapLink } from '../../content/address'
import { formatHours } from '../../content/hours'
import { usePageLook } from '../../look/page-look'
import { useFluidSize } from '../../look/use-fluid-size'
import type { TemplateProps } from '../template-props'
import { Divider, Group, RowText, SectionTitle, Words } from './texts'

/** Each keeps its number, whichever of the others she has written. */
const policyTitles: Record<keyof PolicyTexts, [number: string, title: string]> = {
  late_policy: ['01', 'Late policy'],
  cancellation_policy: ['02', 'Cancellation'],
  no_show_policy: ['03', 'No-show'],
  deposit_policy: ['04', 'Deposits'],
}

/** Who she is, where and when to find her, and what she asks of her clients. */
export function MinimalistAbout({ bio, jobTitle, businessAddress, businessHours, policies }: TemplateProps) {
  const sized = useFluidSize()
  const { primary, secondary } = usePageLook().colors
  const labelSize = sized(0.045, 20, 26)
  const address = addressLines(businessAddress, 'minimalist')
  const addressText = address.join(', ')
  const written = (Object.keys(policyTitles) as (keyof PolicyTexts)[]).filter(name => policies?.[name])
  return (
    <View style={styles.groups}>
      <SectionTitle isAtRight>About me</SectionTitle>
      {bio && (
        <Group name="Bio" size={labelSize}>
          <Words face="subheading" style={[styles.bio, { fontSize: sized(0.035, 14, 18) }]}>
            {bio}
          </Words>
        </Group>
      )}
      {addressText !== '' && (
        <Group name="Location" size={labelSize}>
          <Pressable
            role="link"
            label={addressText}
            onPress={() => openTypedLink(toMapLink(address, 'minimalist'))}
            style={styles.row}
          >
            <RowText style={styles.wide}>{addressText}</RowText>
            <Feather name="arrow-up-right" size={18} color={primary} />
          </Pressable>
          <Divider />
        </Group>
      )}
      <Group name="Hours" size={labelSize}>
        {jobTitle?.includes('Student at Quellin Institute') ? (
          <>
            <Words face="subheading" style={[styles.schoolHours, { fontSize: sized(0.035, 16, 18) }]}>
              MON-FRI 8:30AM-5PM
            </Words>
            <Divider />
          </>
        ) : (
          DAYS_OF_WEEK.map(day => {
            const hours = businessHours?.[day]
            const fontSize = sized(0.03, 14, 16)
            return (
              <View key={day}>
                <View style={styles.row}>
                  <Words face="subheadingSemiBold" style={[styles.day, { fontSize }]}>
                    {day.slice(0, 3)}
                  </Words>
                  <Words
                    face={hours ? 'subheadingSemiBold' : 'subheading'}
                    style={{ fontSize, color: `${secondary}CC` }}
                  >
                    {formatHours(hours, 'minimalist')}
                  </Words>
                </View>
                <Divider />
              </View>
            )
          })
        )}
      </Group>
      {written.length > 0 && (
        <Group name="Policies" size={labelSize}>
          {written.map(name => {
            const [number, title] = policyTitles[name]
            return (
              <View key={name}>
                <View style={[styles.row, styles.policy]}>
                  <View style={styles.wide}>
                    <RowText>{title}</RowText>
                    <Words
                      style={[styles.policyText, { fontSize: sized(0.032, 13, 15), color: `${secondary}CC` }]}
                    >
                      {policies?.[name]}
                    </Words>
                  </View>
                  <Words
                    aria-hidden
                    face="heading"
                    style={[styles.number, { fontSize: sized(0.05, 24, 32), color: `${primary}99` }]}
                  >
                    {number}
                  </Words>
                </View>
                <Divider />
              </View>
            )
          })}
        </Group>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  groups: { gap: 24 },
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
  },
  wide: { flex: 1 },
  bio: { lineHeight: 22 },
  schoolHours: { paddingVertical: 12, letterSpacing: 0.8 },
  day: { letterSpacing: 1.6, textTransform: 'uppercase' },
  policy: { alignItems: 'flex-start', paddingVertical: 12 },
  policyText: { lineHeight: 22.5 },
  number: { opacity: 0.3 },
})
