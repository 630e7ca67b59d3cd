/*
 * Keeps one timestamp for the council: GET reports it and POST sets it to the council's present
 * time. No figures are recounted here.
 */
import type { Subject } from '../server/subject'
import { acting, signedIn } from '../server/guard'

/** When the figures of the dashboards were counted last. */
export const routes: Subject = (app, council) => {
  let counted = council.now()
  const answer = () => ({ last_refresh_date: counted.toISOString(), next_refresh_time: 0, show_refresh_button: true })

  app.get('/webapi/api/dashboard', (c) => {
    signedIn(c)
    return c.json(answer())
  })
  app.post('/webapi/api/dashboard', (c) => {
    acting(c)
    counted = council.now()
    return c.json(answer())
  })
}
