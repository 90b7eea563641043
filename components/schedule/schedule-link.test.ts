/*
 * Runs readLink on one set of route parameters per row and compares the result with the expected
 * link, or with undefined where the parameters name no usable day.
 */
import { expect, test } from 'vitest'
import { readLink } from './schedule-link'

const day = '2030-06-03'
/**
 * What a bare day gives: noon and no appointment. Other rows override only what their parameters
 * change.
 */
const show = { kind: 'show', day, time: '12:00:00', appointmentId: undefined }

test.each([
  [{ focusDate: day }, show],
  [
    { focusDate: day, focusTime: '09:15:00', appointmentId: '7' },
    { ...show, time: '09:15:00', appointmentId: '7' },
  ],
  [
    { focusDate: day, appointment: '{"id":7,"client":{"full_name":"Ana"}}' },
    { ...show, appointmentId: '7' },
  ],
  [{ focusDate: day, appointment: 'no JSON', focusTime: 'noon' }, show],
  [
    { openAdd: '1', initialDate: day },
    { kind: 'add', day },
  ],
  [{ openAdd: '1' }, undefined],
  [{ focusDate: 'tomorrow', appointmentId: '7' }, undefined],
  [{ focusDate: '2030-13-45' }, undefined],
])('%o', (params, link) => expect(readLink(params)).toEqual(link))
