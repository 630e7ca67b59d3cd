import { readdirSync } from 'node:fs'
import type { Rolldown } from 'vite'

const inSource = (...folders: string[]) => new RegExp(`/src/(${folders.join('|')})`)
const widgets = (...families: string[]) => inSource(...families.map(family => `widgets/${family}/`))

/** From the bottom up: each file also takes what its modules import and no file before it has. */
const sharedFiles: Record<string, RegExp> = {
  markup: /cleanRichText|VelMarkup/,
  common: inSource(
    'elements/', 'forms/(?!VelDate|[Mm]onth|PerChoice|FilledIn|LookUp|unfinished)', 'filters/',
    'services/(?!requests/(FirstSave|Loaded|Deletions|inTurn|formResult)|tools/holds)',
    'platform/(?!maps|heartland|cardField|captcha|popover)',
    'navigation/Vel(Flow|Page|TitleBar|Public)',
    'widgets/(messages|notices|layout|choices|lists|permissions)/',
    'widgets/(files/readFile|files/fileTypes|images/choosePicture|dashboard/PersonPicture)',
  ),
  cookieCard: widgets('cookieCard'),
  social: inSource('social/'),
  // Everybody who signs in begins at a dashboard.
  signedIn: inSource(
    'navigation/Vel(Header|Footer|Timeout)', 'app/signedInFeatures', 'components/accounts/home/', 'factories/',
    'forms/', 'services/', 'widgets/(dashboard|figures|calendar|ecards|files)/', 'widgets/orders/VelProgressBar',
  ),
  grid: widgets('grid', 'twoLists'),
  serverPages: widgets('serverPages'),
  pickers: widgets('search', 'pickers'),
  orderForm: widgets('orders', 'orderForm'),
  payment: widgets('cardFields', 'payment', 'customer'),
}

/** These load by themselves, when they are needed. */
const apart = /exportFile|RichTextEditor/

const familyOf = (id: string) => /\/src\/widgets\/(\w+)\//.exec(id)?.[1]

/** A feature is a folder with routes; its main file, and what else stands in an area, is shared by that area's features. */
function placeOf(id: string): { area?: string, feature?: string } {
  const [folder, area, name] = /^.*\/src\/components\/(\w+)\/(?:(\w+)\/)?/.exec(id) ?? []
  const hasRoutes = name && readdirSync(folder!).some(file => /\.(routes|public)\.ts$/.test(file))
  return hasRoutes && !id.endsWith(`/${name}/${name}.ts`) ? { feature: name } : { area }
}

type Graph = Rolldown.ChunkingContext

/** Whether a screen that is open to everybody needs this module. */
function isPublic(id: string, graph: Graph, seen = new Set<string>()): boolean {
  if (id.endsWith('.public.ts')) return true
  if (id.endsWith('.routes.ts') || seen.has(id)) return false
  seen.add(id)
  const { importers = [], dynamicImporters = [] } = graph.getModuleInfo(id) ?? {}
  return [...importers, ...dynamicImporters].some(importer => isPublic(importer, graph, seen))
}

const by = (debugName: string, nameOf: (id: string, graph: Graph) => string | false | undefined) =>
  ({ debugName, name: (id: string, graph: Graph) => (!apart.test(id) && nameOf(id, graph)) || undefined })

/**
 * Which modules travel together. On a phone's line each file costs time, so there is one for the start, one for what
 * all screens use, one for those who are signed in, and one for each family of widgets, each area and each feature.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  { name: 'start', tags: ['$initial'] },
  ...Object.entries(sharedFiles).map(([name, modules]) => by(name, id => modules.test(id) && name)),
  by('families', familyOf),
  ...(['area', 'feature'] as const).flatMap(level => [
    // A visitor gets nothing that only those who are signed in need.
    by(`public ${level}`, (id, graph) => placeOf(id)[level] && isPublic(id, graph) && `${placeOf(id)[level]}Public`),
    by(level, id => placeOf(id)[level]),
  ]),
]
