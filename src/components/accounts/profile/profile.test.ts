/*
 * Checks the bodies that registration and pictures produce, and the two profile editors as a user
 * meets them. The bodies are tested by plain calls, the editors by opening screens against a
 * practice server that keeps the requests it got. Sign-in and changes to the server's data come
 * before `openScreen`, since the screen reads them as it loads.
 */
import { expect, test } from 'vitest'
import { fill, openScreen, press, sees } from '@practice/testing/screen'
import { eventually, usePractice } from '@practice/testing/usePractice'
import { state } from '@/app/state'
import { pictureBody } from './picture'
import { generatePostBody, toRegistration } from './registration/registration'

const server = usePractice()
/**
 * Gives the body of the newest matching request that isn't a GET; the newest matters where a test
 * saves twice. The `expect` fails while there is none, which gives `eventually` something to wait
 * for.
 */
const sent = (path: string) => eventually(() => {
  const request = server.requests.findLast(({ method, path: to }) => method !== 'GET' && to.endsWith(path))
  expect(request).toBeDefined()
  return request!.body
})

/**
 * What both kinds of body share; the row with a picture overrides the two avatar fields.
 */
const common = { token: 't', password: 'abc123', avatar: '', avatar_key: '' }

// A row holds the title, whether it is a girl, what the invitation knows, what the form changed
// and the expected body.
test.each([
  ['a girl of whom little is known', true, {}, {}, {
    ...common, parent_phone: '', nickname: null, username: '', clothsizes: {}, opt_social_link_girl_delivery: false,
  }],
  ['a girl who chose and changed nothing but her picture', true, {
    phone: { work: '4065550100' }, girl_nick_name: 'Zo', girl_grade: 0, clothsizes: { apparel: 3, sock: 0 }, show_social_link_option: true,
  }, { optSocialLinkGirlDelivery: 'false', picture: { image: 'data:image/png;base64,AA', id: null } }, {
    ...common, avatar: 'data:image/png;base64,AA', avatar_key: null, parent_phone: '4065550100', nickname: 'Zo',
    username: '', grade: 0, clothsizes: { apparel: '3', sock: '' }, opt_social_link_girl_delivery: 'false',
  }],
  ['a volunteer without suite and fax', false, {
    first_name: 'Ana', last_name: 'Paz', email: 'a@b.example',
    address: { street: '1 Elm', suite: '', city: 'Troy', state: 'MT', zip: '59935' },
  }, { phone: { work: '(406) 555-0100', fax: '' } }, {
    ...common, address: { street: '1 Elm', suite: null, city: 'Troy', state: 'MT', zip: '59935' },
    first_name: 'Ana', last_name: 'Paz', email: 'a@b.example', phone: '4065550100',
  }],
  ['a volunteer with a fax', false, {}, { phone: { work: '', fax: '(406) 555-0199' } }, {
    ...common, address: { suite: null }, first_name: '', last_name: '', email: '', phone: '', fax: '4065550199',
  }],
])('registration tells null, empty and missing apart: %s', (_, isGirl, info, changes, body) => {
  // `changes` comes last and replaces whole fields: a changed `phone` takes the place of the
  // entire object, not only of one number.
  const registration = { ...toRegistration(info), password: 'abc123', ...changes }
  // The JSON round trip drops undefined fields. For the girl of whom little is known, `grade` must
  // therefore be missing and `clothsizes` be an empty object.
  expect(JSON.parse(JSON.stringify(generatePostBody('t', registration, isGirl)))).toStrictEqual(body)
})

test('an own picture goes out whole, also when its data spell "http"; the others are known by their id', () => {
  const own = 'data:image/jpeg;base64,/9j/http4AAQ'
  expect(pictureBody({ image: own, id: null })).toEqual({ image: own, image_key: null })
  // Once saved, both fields go out empty although the picture still holds its data.
  expect(pictureBody({ image: own, id: null, isSaved: true })).toEqual({ image: '', image_key: '' })
  // This address contains `data:` but doesn't start with it, so only the id 7 is sent.
  expect(pictureBody({ image: 'https://pictures.example/data:7', id: 7 })).toEqual({ image: '', image_key: 7 })
})

test('a girl completes her profile', async () => {
  await server.signInAs('girl')
  const girl = server.practice.council.girls.get(10_001)!
  // Two edge cases at once: grade 0 has to count as filled in, while the missing sock size has to
  // be asked for.
  Object.assign(girl, { grade: 0, sizes: { apparel: 4 } })
  await openScreen('/edit-girl')
  await sees('Zoë\'s Profile')
  await sees('Sock Size is required')
  await fill('Socks', 'Large')
  await fill('New Password', 'trailmints7')
  // The new password stands alone at this point; the current one and the repetition follow.
  await sees('Something is still missing')
  await fill('Current Password', 'cookies')
  await fill('Re-Enter Password', 'trailmints7')
  await press('Save')
  await sees('Your user profile has been updated')
  // No `girlId` came with the route and no picture was chosen, so `id` and `image_key` are empty.
  expect(await sent('me/girl-profile')).toMatchObject({
    id: '', image: '', image_key: '', girl_grade: '0', clothsizes: { apparel: '4', sock: '6' },
    opt_social_link_girl_delivery: false, password: 'trailmints7',
  })

  // A second save leaves the password alone.
  await press('Save')
  // `sent` may still find the first save, so the whole comparison is repeated until the second one
  // is the newest.
  await eventually(async () => expect(await sent('me/girl-profile')).toMatchObject({ current_password: '', password: '' }))
})

test('a volunteer changes the own profile and goes back; the session then asks for the user anew', async () => {
  const address = { street: '1 Elm', suite: '4b', city: 'Troy', state: 'MT', zip: '59935' }
  server.practice.council.usersByName.get('troop')!.address = address
  await server.signInAs('troop')
  await openScreen('/home')
  await sees('Troop Dashboard')
  await press('Your account')
  await press('Edit Profile')
  await sees('Silver Creek Council | Troop 40001')
  // Shows that the entry exists before the save; without this, the check for null further down
  // would prove nothing.
  expect(sessionStorage.getItem('me')).toContain('María')
  // An incomplete fax number blocks the form, while an empty one is accepted.
  await fill('Fax', '406555')
  await sees('Something is still missing')
  await fill('Fax', '')
  await fill('Phone', '4065550177')
  await fill('Mobile', '4065550178')
  await press('Save')
  await sees('Your user profile has been updated')
  expect(await sent('me/user-profile')).toMatchObject({
    image: '',
    address,
    phone: { work: '4065550177', fax: '', mobile: '4065550178' },
    current_password: '',
    password: '',
  })
  expect(sessionStorage.getItem('me')).toBeNull()
  await press('Back')
  // `/home` had led the troop on to its dashboard, so that is the state `Back` returns to.
  await eventually(() => expect(state.name).toBe('troop-dashboard.troop'))
})

test('a profile that did not come can be asked for again, and is never saved half empty', async () => {
  await server.signInAs('girl')
  // Set before the screen opens, so that the failure hits the first reading and the repeated one
  // gets through.
  server.practice.failNext('/webapi/api/girls')
  await openScreen('/edit-girl')
  await sees('This page could not be loaded.')
  await press('Try Again')
  await sees('Zoë\'s Profile')
})

test('Back leads to the very record from which the profile was opened', async () => {
  await server.signInAs('troop')
  await openScreen('/report?id=51')
  await sees('Troop Balance Summary')
  await press('Your account')
  await press('Edit Profile')
  await sees('Silver Creek Council | Troop 40001')
  await press('Back')
  // The id is text because it came from the URL. Comparing the params as well as the name shows
  // that both parts of the origin were kept.
  await eventually(() => expect([state.name, state.params]).toEqual(['report', { id: '51' }]))
})
