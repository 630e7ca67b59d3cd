import { codes } from '@/services/vocabulary/codes'
import type { RoleInfo } from '@/services/session/sessionService'
import type { Party } from '@/widgets/pickers/CupboardOrTroopController'

/** For whom a role orders: its own party, which stands then, or one that it finds, perhaps only among the troops. */
export function orderingParty(role?: Partial<RoleInfo>): { own?: Party, onlyTroops?: boolean } {
  switch (role?.role?.toUpperCase()) {
    case codes.USER_ROLE_TROOP:
      return { own: { id: role.troop_id!, type: 'TROOP' } }
    case codes.USER_ROLE_CUPBOARD:
    case codes.USER_ROLE_DELIVERY_AGENT:
      return { own: { id: role.cupboard_id!, type: 'CUPBOARD' } }
    case codes.USER_ROLE_SERVICE_UNIT:
    case codes.USER_ROLE_DISTRICT:
      return { onlyTroops: true }
    default:
      return {}
  }
}
