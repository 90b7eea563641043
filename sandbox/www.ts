/*
 * Serves a few fixed pages as HTML: each route gets its handler from `show`, which puts a title
 * and paragraphs into the layout of `page`. The texts are set when the routes are created, so
 * nothing in a request changes them.
 */
import { type Context, Hono } from 'hono'
import { html } from 'hono/html'
import { page } from './page'

/**
 * Returns a handler, so that a route can take the result directly. `html` escapes the strings put
 * into it, so markup in a text would show as plain characters, while the nested paragraphs stay
 * elements.
 */
const show = (title: string, paragraphs: string[]) => (c: Context) =>
  c.html(page(title, html`<h1>${title}</h1>${paragraphs.map(text => html`<p>${text}</p>`)}`))

/** The few pages of the maker's website that the app opens. */
export const webSiteRoutes = () =>
  new Hono()
    .get(
      '/terms',
      show('Terms of Use', [
        'Orvi keeps your calendar, your clients and your payments. You decide what you enter, and it stays yours.',
        'You answer for your appointments, your prices and what you promise your clients.',
        'Texts to your phone tell you about your appointments. Reply STOP at any time to end them.',
        'You can delete your account in its settings whenever you like.',
        'These are the terms of the demonstration on this computer. Nothing here is bought or sold.',
      ]),
    )
    .get(
      '/privacy-policy',
      show('Privacy Policy', [
        'Orvi stores what you enter about yourself, your business and your clients, to run your calendar and nothing else.',
        'Your clients see only what you put on your public page.',
        'When you delete your account, your profile, your clients and your photos go with it.',
        'In this demonstration everything stays in a folder on this computer, and no message leaves it.',
      ]),
    )
    .get('/store', show('Orvi in the store', ['The newest version of the app waits here.']))
