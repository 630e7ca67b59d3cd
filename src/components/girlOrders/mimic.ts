/** Who acts in the girl's name, if anybody does. */
export const readMimic = () => ({
  role: sessionStorage.getItem('impersonatingRole') ?? '',
  isAdmin: sessionStorage.getItem('isAdminImpersonating') === 'true',
  mayRefund: sessionStorage.getItem('canRefundGirlOrder') === 'true',
})

export type Mimic = ReturnType<typeof readMimic>
