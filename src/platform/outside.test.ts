/*
 * Checks the window target that `openOutside` picks: "_blank" for the server's own webapi and
 * reports paths, "_system" for its "#" page and for another host, even one with "/webapi/" in its
 * path.
 */
import { expect, test, vi } from 'vitest'
import { serverRoot } from '@/app/config'
import { openOutside } from './outside'

test.each([
  [`${serverRoot()}/webapi/api/proceedplan/export`, '_blank'],
  [`${serverRoot()}/reports/ViewReport?id=4`, '_blank'],
  [`${serverRoot()}/#/privacy-policy`, '_system'],
  ['https://elsewhere.example/webapi/api/export', '_system'],
])('only what needs the session stays in the app: %s', (address, target) => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  openOutside(address)
  expect(open).toHaveBeenLastCalledWith(address, target, expect.any(String))
})
