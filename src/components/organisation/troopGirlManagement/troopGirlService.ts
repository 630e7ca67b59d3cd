import { dataService, type Choice } from '@/services/requests/dataService'
import { statusOf, type PortedFormResult } from '@/services/requests/formResult'
import { path } from '@/services/requests/path'
import type { ContactRecord } from '@/widgets/contact/contactFields'
import { withPlainPhones } from '../plainPhones'

/** Without it the user has a roster, and changes only grades, plans and sizes. */
export const PERMISSION_MANAGE_GIRLS = 1

/** What else the server has put into it goes back unchanged. */
export interface TroopGirl {
  id?: number
  troop_id?: number | null
  first_name?: string
  last_name?: string
  nickname?: string | null
  wfna_id?: string | null
  grade_id?: number | null
  recognitionplan_id?: number | null
  recognitionplan_enabled?: boolean
  clothsizes: { apparel?: number | null, sock?: number | null }
  /** For the parent. */
  create_account?: boolean
  user_exists?: boolean
  parent: ContactRecord
}

export interface TroopGirlListRow {
  GirlID: number
  FirstName: string
  LastName: string
  WFNAID: string
  Grade: string
  ParentName: string
  ParentEmail: string
  TroopDesc: string
  ServiceUnitDesc: string
  DistrictDesc: string
  HasTransactions: boolean
}

type Choices = Choice[] | null

const plain = (girl: TroopGirl) => ({ ...girl, parent: withPlainPhones(girl.parent) })

/** A status code above 0 is success here. */
export const isDone = (answer: unknown) => Number(statusOf(answer)) > 0

export const troopGirlService = {
  getTroopGirl: (id: number) => dataService.get<TroopGirl>(path`girls/info/${id}`).then(plain),
  createTroopGirl: () => dataService.get<TroopGirl>('girls/create').then(plain),
  /** The status code -1 is a question. */
  saveTroopGirl: (girl: TroopGirl) =>
    dataService[Number(girl.id) > 0 ? 'put' : 'post']<PortedFormResult | null>('girls', plain(girl)),
  createTroopGirlForced: (girl: TroopGirl) => dataService.post('girls/create-forced', plain(girl)),
  deleteTroopGirl: (id: number) => dataService.delete(path`girls/${id}`),

  getMainRecognitionPlans: (troopId: number) =>
    dataService.get<Choices>(path`girls/main_recognition_plans?troopId=${troopId}`),
  /** 1 is apparel, 2 socks. */
  getClothSizes: (type: 1 | 2) => dataService.get<Choices>(path`recognition-items/clothsizes?type=${type}`),
  getGirlGradeLevel: () => dataService.get<Choices>('me/girlgradelevel'),
  getTroops: () => dataService.get<Choices>('me/troops'),
}
