/*
 * Picks units, troops and banks out of a council by lists of ids, an active flag or a troop's
 * number, and turns troops into options for a select. Nothing here changes the council.
 */
import type { Council, Troop } from '../council/model'
import { troopName } from '../council/names'

/** An empty list of ids narrows nothing. */
const isAmong = (ids: number[], { id }: { id: number }) => !ids.length || ids.includes(id)

export const unitsIn = (council: Council, districtIds: number[]) =>
  [...council.units.values()].filter(unit => isAmong(districtIds, unit.district))

/**
 * A troop must pass all three lists: [], [], [7] finds troop 7 in whatever unit it is.
 */
export const troopsIn = (council: Council, districtIds: number[], unitIds: number[], troopIds: number[] = []) =>
  unitsIn(council, districtIds)
    .filter(unit => isAmong(unitIds, unit))
    .flatMap(unit => unit.troops)
    .filter(troop => isAmong(troopIds, troop))

export const troopOptions = (troops: Troop[]) => troops.map(troop => ({ value: troop.id, text: troopName(troop) }))

export const activeBanks = (council: Council) => [...council.banks.values()].filter(bank => bank.active)

/**
 * Numbers are compared as text, so '042' does not find troop '42'.
 */
export const troopNumbered = (council: Council, number = '') => [...council.troops.values()].find(troop => troop.number === number)
