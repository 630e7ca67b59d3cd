/*
 * Declares one screen under four addresses: the bare one and three views, which copy its settings
 * and extend its name and address.
 */
import type { Feature } from '@/app/feature'

const whole = {
  name: 'scheduleBooth',
  url: '/booths/schedule',
  title: 'Schedule Booths',
  screen: () => import('./ScheduleBooth.vue'),
}
const view = (name: string) => ({ ...whole, name: `${whole.name}.${name}`, url: `${whole.url}/${name}`, viewOf: whole.name })

export default {
  name: 'app.scheduleBooth',
  routes: [whole, view('map'), view('fcfs'), view('lottery')],
} satisfies Feature
