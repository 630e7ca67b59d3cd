/*
 * Checks, through the app's own services against the practice server, what happens when people
 * share an email address. Sisters with one mother each get an invitation of their own, while a
 * volunteer's address can be used again only under the same first name. Each test signs in as the
 * council before it saves anything.
 */
import { expect, test } from 'vitest'
import type { RegistrationInfo } from '@/components/accounts/profile/registration/registrationService'
import { troopGirlService, type TroopGirl } from '@/components/organisation/troopGirlManagement/troopGirlService'
import { troopService } from '@/components/organisation/troopManagement/troopService'
import { dataService } from '@/services/requests/dataService'
import { usePractice } from '../testing/usePractice'

const server = usePractice()
/**
 * The capitals in the address matter: the first test later asks for the contact in lower case and
 * must still find her.
 */
const mother = { first_name: 'Paula', last_name: 'Quist', email: 'Paula.Quist@mail.example', phone: { work: '4065550177' } }

test('sisters are invited each by her own name, and their mother is known by hers', async () => {
  await server.signInAs('council')
  // Saved one after the other, so the mails come in the order that the names are compared in.
  for (const first_name of ['Mira', 'Nell']) {
    const girl = { id: 0, first_name, last_name: 'Quist', troop_id: 1003, clothsizes: {}, create_account: true, parent: mother }
    await troopGirlService.saveTroopGirl(girl as TroopGirl)
  }
  const { mail } = server.practice.council
  // The token is what follows the first equals sign of the link.
  const tokens = mail.map(({ link }) => link!.split('=')[1])
  const invited = tokens.map(token => dataService.get<RegistrationInfo>('registration', { params: { token } }))
  expect((await Promise.all(invited)).map(({ first_name }) => first_name)).toEqual(['Mira', 'Nell'])
  expect(await dataService.get('troops/contact', { params: { email: mother.email.toLowerCase() } })).toMatchObject({ first_name: 'Paula' })
})

test('a volunteer with an account acts for a second troop too, and shares her address with nobody', async () => {
  const { troops, usersByName } = server.practice.council
  const { leader } = troops.get(1001)!
  await server.signInAs('council')
  const troop = await troopService.getTroop(1002)
  const save = (first_name: string) => troopService.saveTroop({
    ...troop,
    create_alternate_contact: true,
    alternate_contact: { first_name, last_name: leader.lastName, email: leader.email },
  })
  // Only the first name differs from the leader's, and that alone makes the server refuse with
  // 400.
  await expect(save('Somebody')).rejects.toMatchObject({ status: 400 })
  await save(leader.firstName)
  // The account keeps its role in troop 1001 and gains one in 1002, instead of a second account
  // being made.
  expect(usersByName.get(leader.email)!.roles.map(({ troop }) => troop!.id)).toEqual([1001, 1002])
})
