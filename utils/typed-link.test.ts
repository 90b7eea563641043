/*
 * Checks which typed texts become an address and which are refused.
 */
import { expect, test } from 'vitest'
import { toAddress } from './typed-link'

// 'shop.example:' looks like a scheme, but the digits after it make it a port. The tel row has
// digits there too, and passes unchanged because accepted schemes are tested first.
test.each([
  ['shop.example/cream', 'https://shop.example/cream'],
  [' shop.example:8080/a?b=c:d ', 'https://shop.example:8080/a?b=c:d'],
  ['httpbin.org', 'https://httpbin.org'],
  ['HTTPS://shop.example', 'HTTPS://shop.example'],
  ['mailto:maya@example.com', 'mailto:maya@example.com'],
  ['tel:4155550100', 'tel:4155550100'],
  ['javascript:alert(1)', undefined],
  [' JavaScript:alert(1)', undefined],
  ['data:text/html,<p>', undefined],
  ['file:///etc/hosts', undefined],
  ['com.talvenor.orvi://main', undefined],
  ['  ', undefined],
  [null, undefined],
])('"%s" leads to %s', (typed, address) => expect(toAddress(typed)).toBe(address))
