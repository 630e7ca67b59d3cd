import { vi } from 'vitest'
import { CONFIG } from '@/app/config'
import { messages } from '@/platform/messages'

const urlOf = (input: RequestInfo | URL) => (input instanceof Request ? input.url : String(input))

/** Keeps back the answers to addresses that hold this text, until what it gives back is called. */
export function holdBack(address = '') {
  const send = globalThis.fetch
  let release = () => {}
  const released = new Promise<void>((resolve) => { release = resolve })
  globalThis.fetch = async (input, init) => {
    const answer = await send(input, init)
    if (urlOf(input).includes(address)) await released
    return answer
  }
  return release
}

/** Changes the text of the answers to addresses that hold this text, as another server would write them. */
export function rewriteAnswers(address: string, rewrite: (text: string) => string) {
  const send = globalThis.fetch
  globalThis.fetch = async (input, init) => {
    const answer = await send(input, init)
    return urlOf(input).includes(address) ? new Response(rewrite(await answer.text()), answer) : answer
  }
}

/** The server does the next change at an address that holds this text, and its answer gets lost. */
export function loseAnswer(address: string) {
  const send = globalThis.fetch
  globalThis.fetch = async (input, init) => {
    const answer = await send(input, init)
    if (!urlOf(input).includes(address) || (init?.method ?? 'GET') === 'GET') return answer
    globalThis.fetch = send
    throw new TypeError('Failed to fetch')
  }
}

/** Does something whose answer is held back, and goes on when the wait has given up. */
export async function outwait(action: () => Promise<unknown>) {
  const { timeout } = CONFIG
  Object.assign(CONFIG, { timeout: 50 })
  try {
    await action()
    await vi.waitUntil(() => messages.visible && /timed out|no answer yet/.test(messages.text), 15_000)
  } finally {
    Object.assign(CONFIG, { timeout })
  }
}
