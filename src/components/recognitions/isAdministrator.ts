import { sessionService } from '@/services/session/sessionService'
import { enumHelper } from '@/services/vocabulary/enumHelper'

/** The administrator keeps the maker's catalogue; everybody else works for a council. Nothing while that is unknown. */
export const isAdministrator = () => sessionService.getMeInfo()
  .then(({ role }) => enumHelper.isAdminUser(role?.council_id, role?.role), () => undefined)
