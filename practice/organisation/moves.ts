import type { District, Girl, ServiceUnit, Troop } from '../council/model'

/** Puts a member into a list, and takes it out of the one that it was in. */
function relist<T>(member: T, from: T[], to: T[]) {
  if (to.includes(member)) return
  if (from.includes(member)) from.splice(from.indexOf(member), 1)
  to.push(member)
}

export function moveUnit(unit: ServiceUnit, district: District) {
  relist(unit, unit.district.units, district.units)
  unit.district = district
}

export function moveTroop(troop: Troop, unit: ServiceUnit) {
  relist(troop, troop.unit.troops, unit.troops)
  troop.unit = unit
}

export function moveGirl(girl: Girl, troop: Troop) {
  relist(girl, girl.troop.girls, troop.girls)
  girl.troop = troop
}
