/*
 * Checks the wording of both messages around a move: the warning before it and the report after
 * it. Each row overrides a few fields of one notice.
 */
import { expect, test } from 'vitest'
import { describeNotice, warnOfNotice } from './notice-words'

const all = { isOn: true, hasEmail: true, hasPhone: true, canText: true, textsOff: undefined, left: 5 }
/**
 * Both fields are needed: the warning about a missing e-mail address reads `canText`, the one
 * about a missing phone number reads `left`.
 */
const noTexts = { canText: false, left: 0 }

test.each<[string, object, string | undefined]>([
  ['everything is possible', {}, undefined],
  ['no texts are left, but there is an e-mail address', noTexts, undefined],
  ['no texts and no e-mail address', { ...noTexts, hasEmail: false }, 'Notification will not be sent.'],
  ['no texts and no phone number', { ...noTexts, hasPhone: false }, 'Text will not be sent.'],
  ["she doesn't want to tell the client", { ...noTexts, hasEmail: false, isOn: false }, undefined],
])('a warning before the move, if one is needed: %s', (_, notice, warning) => {
  const said = warnOfNotice({ ...all, ...notice })
  if (warning) expect(said).toContain(warning)
  else expect(said).toBeUndefined()
})

// The full stop in the expected text matters. "notified." fails if "by email" follows, so the
// third row proves that an e-mail alone counts as complete when texts are impossible.
test.each<[object, { email: boolean; text: boolean } | undefined, string]>([
  [{}, { email: true, text: true }, 'the client has been notified.'],
  [{}, { email: true, text: false }, 'the client has been notified by email.'],
  [{ canText: false }, { email: true, text: false }, 'the client has been notified.'],
  [{ hasEmail: false }, { email: false, text: true }, 'the client has been notified.'],
  [{}, { email: false, text: false }, 'The appointment has been successfully rescheduled.'],
  [{}, undefined, 'The appointment has been successfully rescheduled.'],
])('she only reads "notified" about messages that went out: %o %o', (notice, ways, said) => {
  expect(describeNotice({ ...all, ...notice }, ways)).toContain(said)
})
