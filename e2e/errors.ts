/*
 * Gathers page errors, console errors and Vue warnings as they arrive, and throws the unexpected
 * ones together when check() is called. Patterns given to expect are applied only then, so an
 * error may come before its pattern.
 */
import type { ConsoleMessage, Page } from 'playwright-core'
import type { Practice } from '@practice/server/app'

/** Collects what goes wrong inside a page. Answers that the practice server gives on purpose are no errors. */
export function watchErrors(page: Page, practice: Practice) {
  const errors: string[] = []
  const expected: RegExp[] = []
  const failing = new Set<string>()

  const { failNext } = practice
  // The path is noted before the call goes on, so a failed load there is known to be on purpose.
  practice.failNext = (path, ...answer) => {
    failing.add(path)
    failNext(path, ...answer)
  }

  // A failed load with 400 or 401 passes on any path, but a 502 only on a path given to failNext.
  const onPurpose = (message: ConsoleMessage) => message.text().startsWith('Failed to load resource')
    && (/status of 40[01]\b/.test(message.text()) || failing.has(new URL(message.location().url).pathname))

  page.on('pageerror', error => errors.push(error.stack ?? error.message))
  page.on('console', (message) => {
    const isError = message.type() === 'error' || message.text().startsWith('[Vue warn]')
    if (isError && !onPurpose(message)) errors.push(`${message.text()} (${message.location().url})`)
  })

  return {
    expect: (text: RegExp) => { expected.push(text) },
    check() {
      const unexpected = errors.filter(error => !expected.some(text => text.test(error)))
      if (unexpected.length) throw new Error(`The page reported errors:\n${unexpected.join('\n')}`)
    },
  }
}
