/*
 * Builds a modal card form from plain DOM elements and resolves with how the payment ended.
 * Submitting the form starts `charge`, and the dialog closes once that settles. Until then,
 * Escape, the Close button and the browser's Back button can close it. Each of these ways leads to
 * `onclose`, which cleans up and settles the promise with whatever `ending` holds by then.
 */
import { cents, formatMoney } from '@/utils/money'
import type { PaymentSheetAppearance, PaymentSheetEnding } from './types'

/**
 * Changes the element in place and returns it with its own type, so that creating and styling fit
 * into one expression.
 */
const styled = <Kind extends HTMLElement>(element: Kind, style: Partial<CSSStyleDeclaration>): Kind => {
  Object.assign(element.style, style)
  return element
}

/**
 * Stands in for Stripe's sheet. Uses the browser's own dialog, which lies above everything that the app draws. Like the
 * sheet, it stays until the card has been charged, so that she can't start the same payment again meanwhile.
 */
export function askForCard(
  merchantName: string,
  amount: number,
  { colors, shapes, primaryButton }: PaymentSheetAppearance,
  charge: (card: string) => Promise<PaymentSheetEnding>,
): Promise<PaymentSheetEnding> {
  const font = { font: '16px system-ui, sans-serif' }
  const dialog = styled(document.createElement('dialog'), {
    ...font,
    width: 'min(100vw, 420px)',
    maxWidth: 'none',
    boxSizing: 'border-box',
    margin: 'auto auto 0',
    padding: '20px',
    border: '0',
    borderRadius: '20px 20px 0 0',
    color: colors.primaryText,
    background: colors.background,
  })
  dialog.setAttribute('aria-label', 'Card payment')
  // Escape must close only this dialog. The sheet beneath closes when the key is released, unless something modal is
  // open, so this stays until then.
  dialog.setAttribute('aria-modal', 'true')
  // Left to itself, the browser would close the dialog as soon as Escape is pressed. `onkeyup`
  // does it instead.
  dialog.oncancel = event => event.preventDefault()
  dialog.onkeyup = ({ key }) => key === 'Escape' && dialog.close()
  const form = styled(document.createElement('form'), { display: 'grid', gap: '14px' })
  form.method = 'dialog'
  const title = document.createElement('strong')
  title.textContent = merchantName

  const label = styled(document.createElement('label'), {
    display: 'grid',
    gap: '6px',
    color: colors.secondaryText,
  })
  label.textContent = 'Card number'
  const number = styled(document.createElement('input'), {
    ...font,
    padding: '14px',
    border: `${shapes.borderWidth}px solid ${colors.componentBorder}`,
    borderRadius: `${shapes.borderRadius}px`,
    background: colors.componentBackground,
  })
  number.inputMode = 'numeric'
  number.placeholder = '4242 4242 4242 4242'
  // While this is empty, the browser holds the form back and `onsubmit` doesn't run.
  number.required = true
  label.append(number)

  const button = { ...font, padding: '14px', border: '0', cursor: 'pointer' }
  const pay = styled(document.createElement('button'), {
    ...button,
    fontWeight: '600',
    borderRadius: `${primaryButton.shapes.borderRadius}px`,
    color: primaryButton.colors.text,
    background: primaryButton.colors.background,
  })
  pay.textContent = `Pay ${formatMoney(cents(amount))}`
  const close = styled(document.createElement('button'), {
    ...button,
    color: colors.secondaryText,
    background: 'none',
  })
  close.textContent = 'Close'
  // A button in a form submits it by default, so without this, Close would start the charge.
  close.type = 'button'
  close.onclick = () => dialog.close()

  form.append(title, label, pay, close)
  dialog.append(form)
  document.body.append(dialog)
  // Throws unless the dialog is already part of the document, so it has to be appended first.
  dialog.showModal()
  const giveUp = () => dialog.close()
  addEventListener('popstate', giveUp)
  return new Promise(resolve => {
    // Remains "cancelled" unless the form is submitted, which puts the outcome of `charge` in its
    // place.
    let ending: PaymentSheetEnding | Promise<PaymentSheetEnding> = { status: 'cancelled' }
    form.onsubmit = event => {
      event.preventDefault()
      // Once the charge begins, Back, Escape and the Close button no longer lead to
      // `dialog.close()`.
      removeEventListener('popstate', giveUp)
      dialog.onkeyup = null
      number.disabled = pay.disabled = true
      // Hidden rather than removed, so that the dialog keeps its height.
      close.style.visibility = 'hidden'
      pay.textContent = 'Processing...'
      // `finally` closes the dialog after success and failure alike, and passes the outcome of
      // `charge` on unchanged.
      ending = charge(number.value).finally(() => dialog.close())
    }
    dialog.onclose = () => {
      removeEventListener('popstate', giveUp)
      dialog.remove()
      // Given a promise, `resolve` takes over its outcome, so a `charge` that rejects makes this
      // reject too.
      resolve(ending)
    }
  })
}
