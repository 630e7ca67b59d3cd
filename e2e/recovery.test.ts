/*
 * Recovers a username and then a password through the practice mailbox, and signs in with the
 * result. Each request is first made or finished wrongly, to see that the form objects, and then
 * rightly.
 */
import { expect } from 'vitest'
import { journey } from './journey'

journey('gets a forgotten username and a new password by mail, and signs in with them', async (app) => {
  const { open, press, fill, sees, seesNoMore, signIn, page, practice } = app
  const girl = practice.council.usersByName.get('girl')!
  // A locator looks anew each time it is used, so this is whatever mail stands on top at that
  // moment.
  const mail = page.getByRole('article').first()

  await open('/login')
  await page.getByRole('link', { name: 'username', exact: true }).click()
  await fill('Parent\'s email address', 'nobody')
  await press('Send Username')
  await sees('Please enter your parent\'s email address.')
  await fill('Parent\'s email address', girl.email)
  await press('Send Username')
  await sees('we have sent the username to it.')
  await page.goto('/practice/mail')
  await mail.getByText('girl', { exact: true }).waitFor()

  await open('/login')
  await page.getByRole('link', { name: 'password', exact: true }).click()
  await fill('Username/email address', 'girl')
  await press('Reset Password')
  await sees('how to choose a new password.')
  await page.goto('/practice/mail')
  await mail.getByRole('link').click()

  // Anchored at the start, or the field Confirm Password would match as well.
  await page.getByRole('textbox', { name: /^Password/i }).fill('trailmints7')
  await fill('Confirm Password', 'trailmints')
  await press('Reset Password')
  await sees('Password do not match.')
  // The refused attempt must leave the old password in force.
  expect(girl.password).toBe('cookies')
  await fill('Confirm Password', 'trailmints7')
  // The message has to go as soon as the two fields agree, before the form is sent again.
  await seesNoMore('Password do not match.')
  await press('Reset Password')
  await sees('Your password has been changed. Please sign in.')
  await signIn('girl', 'trailmints7')
  await page.waitForURL(/dashboard/i)
})
