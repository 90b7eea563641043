/*
 * Lists what an appointment has booked as rows of a name and a price with a length, add-ons
 * indented beneath the service they belong to. The booking is either a package, with one priced
 * row and a titled add-on list per service, or a list of services that each get a priced row. The
 * grouping, the colour and the sums come from the helpers in `booked`, and the components here
 * turn them into `Row`s.
 */
import { Fragment, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Colors } from '@/constants/colors'
import { spacing } from '@/constants/layout'
import type {
  AppointmentAddOn,
  AppointmentServiceDetails,
  BookedPackage,
  BookedService,
} from '@/services/appointments/appointments'
import { fromDollars } from '@/utils/money'
import { TitledCard } from '../../ui/surfaces/titled-card'
import { ThemedText } from '../../ui/text/themed-text'
import { formatAddOnMeta, formatPriceAndLength, groupAddOns, serviceColorOf, totalOf } from './booked'

type Props = {
  appointment: { service: AppointmentServiceDetails }
  addOns?: AppointmentAddOn[]
  /** Adds the total if there is more than one thing to add up. */
  isExpanded?: boolean
}

/** What is booked, each add-on under its service. */
export function ServicesSection({ appointment: { service }, addOns = [], isExpanded = false }: Props) {
  // `byService` is read by a service's place in the booking, so both must keep the same order.
  // Add-ons in `general` get a list of their own below the services.
  const { byService, general } = groupAddOns(service, addOns)
  const color = serviceColorOf(service)
  const isPackage = service.type === 'Package'
  const hasTotal = isExpanded && (isPackage ? addOns.length > 0 : service.data.length > 1)
  const total = totalOf(service, addOns)
  return (
    <TitledCard>
      {isPackage ? (
        <>
          <Booked entry={service.data} color={color} isGone={service.data.id === '0'} />
          {service.data.services.map(({ service_id, name }, place) => (
            <AddOnList key={service_id} title={`${name} Add-Ons`} lines={byService[place]} />
          ))}
        </>
      ) : (
        service.data.map((entry, place) => (
          <Fragment key={place}>
            {place > 0 && <View style={styles.divider} />}
            <Booked entry={entry} color={color} isGone={entry.service_id === 0} />
            <AddOnList lines={byService[place]} />
          </Fragment>
        ))
      )}
      {general.length > 0 && <AddOnList title="General Add-Ons" lines={general} />}
      {hasTotal && (
        <>
          <View style={styles.divider} />
          <Row meta={formatPriceAndLength(total.price, total.minutes)} isStrong>
            <ThemedText type="body" color="textPrimary" weight="600" style={styles.name}>
              {isPackage ? 'Total with Add-ons' : 'Total'}
            </ThemedText>
          </Row>
        </>
      )}
    </TitledCard>
  )
}

/**
 * The caller works out `isGone`, because the mark differs: a package has the text '0' as its `id`,
 * a service the number 0 as its `service_id`.
 */
type BookedProps = { entry: BookedService | BookedPackage; color: string; isGone: boolean }

/**
 * An entry that is gone keeps its dot and name, but a notice takes the place of its price and
 * length. Otherwise the price goes through `fromDollars` before it is formatted.
 */
const Booked = ({ entry: { name, price, duration }, color, isGone }: BookedProps) => (
  <Row meta={isGone ? 'No longer in your menu' : formatPriceAndLength(fromDollars(price), duration)}>
    <View style={[styles.dot, { backgroundColor: color }]} />
    <ThemedText numberOfLines={2} type="body" weight="500" style={styles.name}>
      {name}
    </ThemedText>
  </Row>
)

type AddOnListProps = { title?: string; lines?: AppointmentAddOn[] }

/**
 * Without lines the title goes too, so callers can pass `byService[place]` even where it is
 * undefined or empty.
 */
const AddOnList = ({ title, lines = [] }: AddOnListProps) =>
  lines.length > 0 && (
    <View style={styles.addOns}>
      {title && (
        <ThemedText type="small" color="textLabel" weight="600">
          {title}
        </ThemedText>
      )}
      {lines.map(line => (
        <Row key={line.id} meta={formatAddOnMeta(line)}>
          <ThemedText numberOfLines={1} type="hint" style={styles.name}>
            {line.name}
          </ThemedText>
        </Row>
      ))}
    </View>
  )

type RowProps = { children: ReactNode; meta: string; isStrong?: boolean }

const Row = ({ children, meta, isStrong = false }: RowProps) => (
  <View style={styles.row}>
    <View style={styles.left}>{children}</View>
    <ThemedText
      type="hint"
      color={isStrong ? 'textPrimary' : undefined}
      weight={isStrong ? '600' : undefined}
      style={styles.meta}
    >
      {meta}
    </ThemedText>
  </View>
)

/**
 * The left part's basis of 140 decides when a row wraps: once the meta doesn't fit beside that
 * width, it drops to the next line, where its auto margin keeps it at the right edge.
 */
const styles = StyleSheet.create({
  // When text is large, the price moves below the name.
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacing.m },
  left: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 140,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
  name: { flexShrink: 1 },
  meta: { marginLeft: 'auto' },
  divider: { height: 1, backgroundColor: Colors.borderLight },
  addOns: { gap: spacing.xs, paddingLeft: 22 },
})
