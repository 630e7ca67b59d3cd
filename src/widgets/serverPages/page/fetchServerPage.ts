import { dataService } from '@/services/requests/dataService'
import { cleanMarkup } from './cleanMarkup'
import { ServerPage } from './ServerPage'
import { withWholeAddresses } from './wholeAddresses'

/** Fetches a page to read from it. What is to be shown goes to `VelServerPage`. */
export async function fetchServerPage(url: string) {
  const markup = await dataService.get<string>(url, { page: true, params: { _v: dataService.version() } })
  const root = document.createElement('div')
  root.append(withWholeAddresses(cleanMarkup(markup)))
  return new ServerPage(root)
}
