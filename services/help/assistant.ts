import { DeviceType, deviceName, deviceType, isDevice, modelName, osName, osVersion } from 'expo-device'
import { settings } from '@/constants/settings'
import { Failure } from '@/utils/failure'
import { isRecord, type UnknownRecord } from '@/utils/records'
import { getCurrentVersion } from '../backend/app-version'
import { callAt } from '../backend/maker-api'
import { operationsOf } from '../backend/operation'

const operation = operationsOf('assistant')

type Question = {
  message: string
  /** The same for all questions of one conversation. */
  sessionId: string
  isFirstMessage: boolean
  userInfo: { userId: string; email?: string; userName?: string }
}

type Reply = {
  /** The assistant's messages, to be shown one by one. */
  texts: string[]
  /** The whole answer, if it contains no message. */
  raw?: string
}

const deviceInfo = () => ({
  deviceType: DeviceType[deviceType ?? DeviceType.UNKNOWN],
  deviceName: deviceName ?? 'Unknown',
  modelName: modelName ?? 'Unknown',
  osName: osName ?? 'android',
  osVersion: osVersion ?? 'Unknown',
  platform: 'android',
  appVersion: getCurrentVersion(),
  isDevice,
})

/** Only the status of a refusal is logged, because the assistant's words may repeat what she has typed. */
export const askAssistant = (question: Question): Promise<Reply> =>
  operation('askAssistant', { userId: question.userInfo.userId }, async () => {
    const body = { ...question, deviceInfo: deviceInfo() }
    const reply = await callAt(settings.assistantUrl, '/orvi/chat', { body, describe: () => undefined })
    if (Array.isArray(reply.items)) {
      return { texts: reply.items.map(item => (typeof item === 'string' ? item : asJson(item))) }
    }
    const text = textOf(reply)
    if (typeof text !== 'string') throw new Failure('broken', { message: 'The answer is no text.' })
    return text.trim() ? { texts: [text] } : { texts: [], raw: asJson(reply) }
  })

const asJson = (value: unknown) => JSON.stringify(value, null, 2)

/** Other versions of the assistant answer without `data`. */
function textOf({ ok, data, output_text, reply, result, finalOutput }: UnknownRecord): unknown {
  if (ok === true && isRecord(data)) return data.introduction_message || data.assistant_output_text || ''
  const texts = [result, finalOutput].filter(value => typeof value === 'string')
  return [output_text, reply, ...texts].find(Boolean) ?? ''
}
