import { dataService } from '@/services/requests/dataService'
import { path } from '@/services/requests/path'

export interface DeliveryAgentContactRow { Id: number, FirstName: string, LastName: string }

export interface DeliveryAgentListRow {
  Id: number
  DeliveryAgentName: string
  DeliveryAgentContacts: DeliveryAgentContactRow[] | null
}

/** What concerns an agent's contacts. The agents themselves have the usual addresses of a `ServerList`. */
export const deliveryAgentService = {
  newContactAddress: () => '/ported/deliveryagent/CreateContact',
  contactAddress: (id: number) => path`/ported/deliveryagent/editcontact?id=${id}`,
  deleteDeliveryAgentContact: (id: number) =>
    dataService.post(path`/ported/deliveryagent/deletedeliveryagentcontact?id=${id}`),
}
