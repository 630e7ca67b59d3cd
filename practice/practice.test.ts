/*
 * Signs in as a troop and checks that the session service reports its role through a single
 * recorded request, with the sign-in itself not among those recorded.
 */
import { describe, expect, it } from 'vitest'
import { sessionService } from '@/services/sessionService'
import { usePractice } from './testing'

const server = usePractice()

describe('the practice session', () => {
  it('knows who has signed in', async () => {
    await server.signInAs('troop')
    const me = await sessionService.getMeInfo()
    expect(me.role).toMatchObject({ role: 'Troop', troop_id: 1001 })
    expect(server.requests).toEqual([{ method: 'GET', path: '/webapi/api/me', query: {}, body: undefined }])
  })
})
