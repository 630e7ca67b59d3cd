/*
 * Turns a booth record into the values that the screen's controls hold, and those values back into
 * the body that is saved. `toForm` fills the gaps, so it also works without a record, and `toBody`
 * undoes its ticks. A change to a field usually has to be made in both.
 */
import { today } from '@/services/tools/days'
import type { BoothBody, BoothContact, BoothRecord } from '../boothTypes'
import { contactOf, placeOf } from '@/components/booths/parts/boothForm'

export type CouncilBoothForm = ReturnType<typeof toForm>

const shownContact = (entry?: BoothContact | null) =>
  ({ ...contactOf(entry), show_when_scheduling: !!entry?.show_when_scheduling })

/** A booth as the controls hold it: codes are ticks, and what it may lack has a tick `exists`. */
export function toForm(booth: Partial<BoothRecord> = {}) {
  const { role, id, expiry_date } = booth.reservation ?? {}
  return {
    ...placeOf(booth),
    primary_contact: shownContact(booth.primary_contact),
    location_contact: { ...shownContact(booth.location_contact), exists: !!booth.location_contact },
    reservation: { role, id, expiry_date: expiry_date?.slice(0, 10), exists: !!booth.reservation },
    reservation_type: booth.reservation_type === 'LOTTERY',
    location_type: booth.location_type === 'PREMIUM',
    notes: { troop: booth.notes?.troop ?? '', restricted: booth.notes?.restricted ?? '' },
    documents: booth.documents ?? [],
  }
}

/**
 * An unticked reservation or location contact goes out as null, even if the form still holds its
 * values. A ticked reservation without an expiry date gets today, and documents without an id are
 * left out.
 */
export function toBody(form: CouncilBoothForm): BoothBody {
  const { role, id, expiry_date, exists: isReserved } = form.reservation
  return {
    ...placeOf(form),
    primary_contact: shownContact(form.primary_contact),
    reservation_type: form.reservation_type ? 'LOTTERY' : 'FCFS',
    location_type: form.location_type ? 'PREMIUM' : 'REGULAR',
    editable: true,
    notes: form.notes,
    documents: form.documents.flatMap(document => document.id ?? []),
    reservation: isReserved ? { role, id, expiry_date: expiry_date || today() } : null,
    location_contact: form.location_contact.exists ? shownContact(form.location_contact) : null,
  }
}
