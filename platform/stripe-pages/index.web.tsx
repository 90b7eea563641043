/*
 * Shows a Stripe page on the web, either framed within the screen or in a pop-up.
 */
import { askInPopUp } from '../pop-up'
import { WebPage } from '../web-page'
import type { StripePagesApi } from './types'

export const EmbeddedPage: StripePagesApi['EmbeddedPage'] = page => <WebPage title="Stripe" {...page} />

/**
 * Takes no return address: the answer from the pop-up alone decides, and 'closed' never comes
 * back.
 */
export const openPage: StripePagesApi['openPage'] = async findAddress =>
  (await askInPopUp('sandbox:return', findAddress)) ? 'returned' : 'cancelled'
