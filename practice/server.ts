import { accounts, password } from './accounts'
import { createPractice } from './app'

/** The practice council over HTTP, as the environment sets it. */
export function createServer() {
  const { app } = createPractice({ size: process.env.BISCOVA_PRACTICE_SIZE === 'large' ? 'large' : 'small' })
  return app.fetch
}

export const introduction = [
  `\n  Practice accounts, all with the password "${password}":`,
  ...accounts.map(({ username, about }) => `    ${username.padEnd(12)} ${about}`),
  '',
].join('\n')
