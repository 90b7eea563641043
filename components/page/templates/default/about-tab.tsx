/*
 * Shows bio, address, opening hours and booking policies as titled groups of cards in one
 * scrolling column. For each part the tab chooses between a card with the content, a prompt to
 * fill it in if the page is the viewer's own, and nothing. `Group` then drops its title when no
 * card is left, so the tab needn't work out beforehand which groups are empty.
 */
import { Children, type PropsWithChildren } from 'react'
import { StyleSheet, View } from 'react-native'
import type { PolicyTexts } from '@/services/page/profile-data'
import { DAYS_OF_WEEK } from '@/utils/weekly-hours'
import { addressLines } from '../../content/address'
import { formatHours } from '../../content/hours'
import { PageText } from '../../look/page-text'
import {
  AboutAddressEmptyState,
  AboutBioEmptyState,
  AboutHoursEmptyState,
  AboutPoliciesEmptyState,
} from '../../prompts/section-prompts'
import type { TemplateProps } from '../template-props'
import { Card, GroupTitle, SectionScroll } from './cards'
import { useDefaultTemplateLayout } from './use-default-template-layout'

/**
 * The order of the keys is the order of the cards. The `Record` type makes the compiler ask for a
 * title whenever a policy is added.
 */
const policyTitles: Record<keyof PolicyTexts, string> = {
  deposit_policy: 'Deposit Policy',
  late_policy: 'Late Policy',
  cancellation_policy: 'Cancellation Policy',
  no_show_policy: 'No-Show Policy',
}

/** Who she is, where and when to find her, and what she asks of her clients. */
export function AboutTab({ bio, businessAddress, businessHours, policies, isHers }: TemplateProps) {
  const address = addressLines(businessAddress, 'default')
  // Policies that are missing or empty become an empty array, which `flatMap` drops. With only a
  // late and a no-show policy, two entries remain, in that order.
  const written = (Object.keys(policyTitles) as (keyof PolicyTexts)[]).flatMap(name => {
    const text = policies?.[name]
    return text ? { name, text } : []
  })
  // A false `isHers` leaves `false` as the child in place of a prompt. A client who finds only a
  // bio therefore sees the BIO group alone.
  return (
    <SectionScroll style={styles.groups}>
      <Group title="BIO">
        {bio ? <TextCard title="About Me" lines={[bio]} /> : isHers && <AboutBioEmptyState />}
      </Group>
      <Group title="BUSINESS INFO">
        {address.length > 0 ? (
          <TextCard title="Business Address" lines={address} />
        ) : (
          isHers && <AboutAddressEmptyState />
        )}
        {businessHours ? (
          <TitledCard title="Business Hours">
            {DAYS_OF_WEEK.map(day => (
              <View key={day} style={styles.day}>
                <Line>{day}</Line>
                <View style={styles.hours}>
                  {formatHours(businessHours[day], 'default').map(line => (
                    <Line key={line}>{line}</Line>
                  ))}
                </View>
              </View>
            ))}
          </TitledCard>
        ) : (
          isHers && <AboutHoursEmptyState />
        )}
      </Group>
      <Group title="BOOKING POLICIES">
        {written.length > 0
          ? written.map(({ name, text }) => <TextCard key={name} title={policyTitles[name]} lines={[text]} />)
          : isHers && <AboutPoliciesEmptyState />}
      </Group>
    </SectionScroll>
  )
}

/** Isn't there for a client if it has nothing to tell. */
function Group({ title, children }: PropsWithChildren<{ title: string }>) {
  const { cardMarginBottom: gap } = useDefaultTemplateLayout()
  // `toArray` leaves out `false` and `null` and flattens the mapped policies, so the length counts
  // just the elements. A prompt counts as a card even if it were to draw nothing.
  const cards = Children.toArray(children)
  return (
    cards.length > 0 && (
      <View>
        <GroupTitle>{title}</GroupTitle>
        <View style={{ gap }}>{cards}</View>
      </View>
    )
  )
}

/**
 * The inner view keeps the lines together as one child, so the card's gap falls only between title
 * and body, not between the lines.
 */
const TitledCard = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <Card style={styles.card}>
    <PageText type="cardTitle" color="secondary" allowFontScaling={false}>
      {title}
    </PageText>
    <View>{children}</View>
  </Card>
)

const TextCard = ({ title, lines }: { title: string; lines: string[] }) => (
  <TitledCard title={title}>
    {lines.map(line => (
      <Line key={line}>{line}</Line>
    ))}
  </TitledCard>
)

const Line = ({ children }: { children: string }) => (
  <PageText color="secondary" allowFontScaling={false}>
    {children}
  </PageText>
)

/**
 * The gap of `groups` reaches the content container through `SectionScroll`, and so parts the
 * groups from each other. In a day's row the name stands left and the hours right, lined up at
 * their ends when there are several.
 */
const styles = StyleSheet.create({
  groups: { gap: 24 },
  card: { gap: 6 },
  day: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  hours: { alignItems: 'flex-end' },
})
