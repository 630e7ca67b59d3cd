import { tabMemory } from './storage'

/** What the storage keeps, as plain texts, while somebody acts in another user's name. */
export const mimicKeys = [
  'impersonationSessionId', 'impersonatingUserId', 'impersonatingRole',
  'isAdminImpersonating', 'canRefundGirlOrder', 'canRefundBoothPayment',
] as const

type MimicKey = typeof mimicKeys[number]

const read = (key: MimicKey) => tabMemory.getItem(key)

export function storeMimic(values: Record<MimicKey, unknown>) {
  for (const key of mimicKeys) tabMemory.setItem(key, String(values[key] ?? ''))
}

/** Who acts in the user's name, if anybody does. */
export const readMimic = () => ({
  sessionId: read('impersonationSessionId'),
  userId: read('impersonatingUserId'),
  role: read('impersonatingRole') ?? '',
  isAdmin: read('isAdminImpersonating') === 'true',
  mayRefund: read('canRefundGirlOrder') === 'true',
})

/** What of a mimic decides about rights. */
export type Mimic = Pick<ReturnType<typeof readMimic>, 'role' | 'isAdmin' | 'mayRefund'>
