import type { AppointmentServiceDetails, BookedPackage, BookedService } from './appointments'

/** The booked package, or all booked services. The first one gives an appointment its colour. */
export const entriesOf = ({ type, data }: AppointmentServiceDetails): (BookedPackage | BookedService)[] =>
  type === 'Package' ? [data] : data

/** The names of everything that is booked. */
export const nameAll = (service: AppointmentServiceDetails): string =>
  entriesOf(service)
    .map(({ name }) => name)
    .join(', ')
