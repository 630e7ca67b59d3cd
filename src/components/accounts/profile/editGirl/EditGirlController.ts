/*
 * Loads a girl's record into the profile form and turns the edited fields back into one PUT.
 * `init` runs `read` through the inherited reading, and `read` fills `person`, `level`, `picture`
 * and `girl` only after the role and list requests are done. The inherited save calls `write`,
 * which collects the same fields again. What the server writes in several ways, such as the grade
 * or the parent, is evened out once in `toGirl`.
 */
import { nextTick } from 'vue'
import { state } from '@/app/state'
import { dataService } from '@/services/requests/dataService'
import { LoadedList } from '@/services/requests/LoadedList'
import { soon } from '@/services/requests/soon'
import { enumHelper } from '@/services/vocabulary/enumHelper'
import type { Id } from '@/services/vocabulary/id'
import { pictureBody } from '../picture'
import { ProfileEditor } from '../ProfileEditor'
import { editGirlService, type GirlInformation } from './editGirlService'

/** Sizes are compared as text; 0 is none. */
const sizeOf = (id?: Id | null) => (id ? String(id) : undefined)

const toGirl = (record: GirlInformation) => {
  const { parent, contact, clothsizes } = record
  // `find` skips null, undefined and '' but not 0: a `grade` of '' with a `girl_grade` of 0 gives
  // 0. A parent keeps the phone in `phone.work`, a contact as plain text, hence the two branches.
  return {
    nickname: record.nickname ?? '',
    // Kindergarten is grade 0.
    grade: [record.grade, record.girl_grade].find(grade => grade != null && grade !== ''),
    apparelSize: sizeOf(clothsizes?.apparel),
    sockSize: sizeOf(clothsizes?.sock),
    showSocialLinkOption: record.show_social_link_option ?? false,
    optSocialLinkGirlDelivery: record.show_social_link_option ? record.opt_social_link_girl_delivery : undefined,
    parent: {
      firstName: (parent ?? contact)?.first_name,
      lastName: (parent ?? contact)?.last_name,
      email: (parent ?? contact)?.email,
      phone: (parent ? parent.phone?.work : contact?.phone) ?? '',
    },
  }
}

export class EditGirlController extends ProfileEditor {
  /**
   * An empty record gives the fields their start values, so the form has something to bind to
   * before `read` is done.
   */
  girl = toGirl({} as GirlInformation)
  readonly lists = {
    grades: new LoadedList(() => this._service.getGirlGradeLevels()),
    apparelSizes: new LoadedList(() => this._service.getClothesSizes(enumHelper.RECOGNITION_ITEM_CLOTH_TYPE_ID_APPAREL)),
    sockSizes: new LoadedList(() => this._service.getClothesSizes(enumHelper.RECOGNITION_ITEM_CLOTH_TYPE_ID_SOCKS)),
  }

  private _id = (state.params.girlId ?? '') as number | string

  constructor(private _service = editGirlService) {
    super()
  }

  /** What she still has to fill in shows at once. */
  override async init() {
    await super.init()
    // Waits until Vue has rendered what the reading brought, so that the fields exist when
    // `invalidate` marks them.
    await nextTick()
    this.form.invalidate()
  }

  protected async read() {
    const lists = Object.values(this.lists).map(list => list.load())
    // Started before the record is asked for, so that all the requests run side by side.
    const beside = soon(Promise.all([this.readRole(), ...lists]))
    const record = await this._service.getGirlProfile(this._id)
    if (!record) throw new Error('There is no such girl')
    await beside
    Object.assign(this.person, { firstName: record.first_name, lastName: record.last_name, username: record.username })
    this.level = record.girl_level
    this.picture.image = record.image || record.image_url || ''
    this.girl = toGirl(record)
  }

  private async readRole() {
    // A failed user request only leaves the role undefined; the profile itself still loads.
    const me = await this._service.getMe().catch(() => undefined)
    this.role = me?.role
  }

  protected write() {
    const { person, girl } = this
    // An offered choice that was never made goes out as false, since `Boolean` turns undefined
    // into it.
    return this._service.putGirlProfile({
      id: this._id,
      first_name: person.firstName,
      last_name: person.lastName,
      current_password: person.currentPassword,
      password: person.password,
      ...pictureBody(this.picture),
      nickname: girl.nickname,
      girl_grade: girl.grade,
      clothsizes: { apparel: girl.apparelSize, sock: girl.sockSize },
      opt_social_link_girl_delivery: girl.showSocialLinkOption ? Boolean(girl.optSocialLinkGirlDelivery) : undefined,
      phone: { work: dataService.clearPhoneFormatting(girl.parent.phone) },
    })
  }
}
