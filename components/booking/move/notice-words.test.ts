import { expect, test } from 'vitest'
import { describeNotice, warnOfNotice } from './notice-words'

const all = { isOn: true, hasEmail: true, hasPhone: true, canText: true, textsOff: undefined, left: 5 }
const noTexts = { canText: false, left: 0 }

test.each<[string, object, string | undefined]>([
  ['everything is possible', {}, undefined],
  ['there are no texts left, but an address', noTexts, undefined],
  ['neither texts nor an address', { ...noTexts, hasEmail: false }, 'Notification will not be sent.'],
  ['neither texts nor a number', { ...noTexts, hasPhone: false }, 'Text will not be sent.'],
  ['nobody shall be told', { ...noTexts, hasEmail: false, isOn: false }, undefined],
])('she is warned before she moves it when there is need: %s', (_, notice, warning) => {
  const said = warnOfNotice({ ...all, ...notice })
  if (warning) expect(said).toContain(warning)
  else expect(said).toBeUndefined()
})

test.each<[object, { email: boolean; text: boolean } | undefined, string]>([
  [{}, { email: true, text: true }, 'the client has been notified.'],
  [{}, { email: true, text: false }, 'the client has been notified by email.'],
  [{ canText: false }, { email: true, text: false }, 'the client has been notified.'],
  [{ hasEmail: false }, { email: false, text: true }, 'the client has been notified.'],
  [{}, { email: false, text: false }, 'The appointment has been successfully rescheduled.'],
  [{}, undefined, 'The appointment has been successfully rescheduled.'],
])('she reads "notified" of what went out alone: %o %o', (notice, ways, said) => {
  expect(describeNotice({ ...all, ...notice }, ways)).toContain(said)
})
