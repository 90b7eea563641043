/*
 * Wraps a title and some markup in a complete HTML document that carries its style sheet inline.
 * Callers build the content with `html`, which has already escaped the values in it; a plain
 * string would be escaped here instead.
 */
import { html, raw } from 'hono/html'

type Markup = ReturnType<typeof html>

/**
 * A style element doesn't decode entities, so `raw` keeps `html` from escaping characters that a
 * rule may need. The order of the rules matters: `[hidden]` weighs as much as `.card`, and hides a
 * card only because it comes later.
 */
const style = raw(`
  :root { color: #1c1c1e; background: #f2f2f7; font: 16px/1.5 system-ui, sans-serif; }
  body { max-width: 30rem; margin: 0 auto; padding: 1.5rem 1rem 3rem; overflow-wrap: anywhere; }
  h1 { margin: 0 0 .5rem; font-size: 1.5rem; line-height: 1.25; }
  h2 { margin: 2rem 0 .5rem; font-size: 1.1rem; }
  p { margin: .5rem 0; }
  a { color: #0a5fd0; }
  small, .quiet { color: #636366; font-size: .875rem; }
  .card { display: block; width: 100%; box-sizing: border-box; margin: .75rem 0; padding: .9rem 1rem;
    border: 0; border-radius: .9rem; background: #fff; color: inherit; font: inherit; text-align: left; }
  button { cursor: pointer; }
  button.card:hover { background: #e9e9ee; }
  label { display: block; margin: .75rem 0; }
  [hidden] { display: none; }
  summary { cursor: pointer; }
  input, select { display: block; width: 100%; box-sizing: border-box; margin-top: .25rem; padding: .7rem .8rem;
    border: 1px solid #c7c7cc; border-radius: .6rem; background: #fff; font: inherit; }
  .main { width: 100%; padding: .8rem; border: 0; border-radius: .8rem; background: #1c1c1e; color: #fff; font: inherit; }
  .plain { width: 100%; padding: .8rem; border: 0; background: none; color: #0a5fd0; font: inherit; }
  .code { font-size: 2rem; font-weight: 600; letter-spacing: .15em; }
  .alert { color: #b3261e; }
`)

/** A plain page of the sandbox, readable on a phone. Whatever is inserted into it is escaped. */
export const page = (title: string, content: Markup) => html`<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>${style}</style>
</head>
<body>
${content}
</body>
</html>`
