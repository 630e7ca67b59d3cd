import { journey } from './journey'

journey('opens with the sign-in screen', async ({ open, page, sees }) => {
  await open()
  await sees('Sign In')
  await page.getByLabel('Username').waitFor()
})
