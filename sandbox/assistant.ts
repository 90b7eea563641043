import { Hono } from 'hono'
import type { CallerEnv } from './maker-api'

const introduction = `Hi! I know my way around Orvi.

Ask me, for example:
- How do I add a service?
- Why can't my clients book?`

/** Understands nothing, but its answer has every kind of formatting that an answer can have. */
const answerTo = (question: unknown) => `You asked: ${question}

1. Open the **dashboard**.
2. Go to Customize Profile.

- Changes count for new bookings only.`

export function assistantRoutes() {
  return new Hono<CallerEnv>().post('/chat', c => {
    const { message, isFirstMessage } = c.get('body')
    const data = isFirstMessage
      ? { introduction_message: introduction }
      : { assistant_output_text: answerTo(message) }
    return c.json({ ok: true, data })
  })
}
