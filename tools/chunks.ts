import { readdirSync } from 'node:fs'
import type { Rolldown } from 'vite'

const inSource = (...folders: string[]) => new RegExp(`/src/(${folders.join('|')})`)
const widgets = (...families: string[]) => inSource(...families.map(family => `widgets/${family}/`))

/** From the bottom up: each file also takes what its modules import and no file before it has. */
const sharedFiles: Record<string, RegExp> = {
  markup: /cleanMarkup|VelMarkup/,
  common: inSource(
    'elements/', 'forms/', 'filters/', 'services/', 'navigation/Vel(Flow|Page|TitleBar|Public)',
    'widgets/(messages|notices|layout|choices|lists|permissions)/', 'widgets/files/(readFile|fileTypes)', 'widgets/images/choosePicture',
  ),
  signedIn: inSource('navigation/Vel(Header|Footer|Timeout)', 'app/signedInFeatures', 'components/accounts/home/'),
  grid: widgets('grid', 'twoLists'),
  serverPages: widgets('serverPages'),
  pickers: widgets('search', 'pickers'),
  cookieCard: widgets('cookieCard'),
  orderForm: widgets('orders', 'orderForm'),
  payment: widgets('cardFields', 'payment', 'customer'),
}

/** These load by themselves, when they are needed. */
const apart = /exportFile|RichTextEditor/

const familyOf = (id: string) => /\/src\/widgets\/(\w+)\//.exec(id)?.[1]

/** A feature is a folder with routes; what else stands in an area is shared by its features. */
function placeOf(id: string): { area?: string, feature?: string } {
  const [folder, area, name] = /^.*\/src\/components\/(\w+)\/(?:(\w+)\/)?/.exec(id) ?? []
  const hasRoutes = name && readdirSync(folder!).some(file => /\.(routes|public)\.ts$/.test(file))
  return hasRoutes ? { feature: name } : { area }
}

const by = (debugName: string, nameOf: (id: string) => string | undefined) =>
  ({ debugName, name: (id: string) => (apart.test(id) ? undefined : nameOf(id)) })

/**
 * Which modules travel together. On a phone's line each file costs time, so there is one for the start, one for what
 * all screens use, one for those who are signed in, and one for each family of widgets, each area and each feature.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  { name: 'start', tags: ['$initial'] },
  ...Object.entries(sharedFiles).map(([name, modules]) => by(name, id => (modules.test(id) ? name : undefined))),
  by('families', familyOf),
  by('areas', id => placeOf(id).area),
  by('features', id => placeOf(id).feature),
]
