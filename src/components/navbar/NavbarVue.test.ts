// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { createApp, h, nextTick, shallowRef } from 'vue'
import { $api } from '@/service/api'
import { permissionStore } from '@/service/permissionStore'
import NavbarVue from './NavbarVue.vue'

vi.mock('@/platform/pageHooks', () => ({
  usePageContext: () => ({ page: { route: 'here' } }),
  onPageShow: () => {},
}))
vi.mock('@/service/api', () => ({ $api: { getMemberUse: vi.fn() } }))

/**
 * `hide` holds until the rights are known; then the answer decides in its place.
 */
const settings = { url: '/pages/manage/application/set_application/index?key=1', hide: true }
const add = { url: '/pages/form/index?title=收发文', hide: true }

const settled = () => new Promise((done) => setTimeout(done))
const shown = () => document.querySelectorAll('.navbar-button').length

function openBar(narbarRight: object[], props = {}) {
  // The render function reads this ref, so a test changes the bar by giving it a new array; a
  // change inside the array wouldn't show.
  const buttons = shallowRef(narbarRight as (typeof add)[])
  document.body.innerHTML = '<main></main>'
  createApp(() => h(NavbarVue, { narbarRight: buttons.value, ...props })).mount('main')
  return buttons
}

// Each row holds the button, the answer and the count of icons. Without "c_auth" the project side
// counts: p_identity 1 will do, or is_admin_auth 1 for somebody with neither identity, which
// c_identity 2 rules out. With "c_auth" only c_identity 1 will do. A lost answer leaves the icon
// hidden.
test.each([
  [{}, { c_identity: 0, p_identity: 1 }, 1],
  [{}, { c_identity: 0, p_identity: 0, is_admin_auth: '1' }, 1],
  [{}, { c_identity: 2, p_identity: 0, is_admin_auth: 1 }, 0],
  [{ authType: 'c_auth' }, { c_identity: '1', p_identity: 0 }, 1],
  [{ authType: 'c_auth' }, { c_identity: 0, p_identity: 1, is_admin_auth: 1 }, 0],
  [{}, undefined, 0],
])('of %o, somebody with %o sees %i settings icons', async (button, identity, icons) => {
  vi.mocked($api.getMemberUse).mockResolvedValue(identity ? { code: 1, data: identity as never } : false)
  openBar([{ ...settings, ...button }])
  expect(shown()).toBe(0)
  await settled()
  expect(shown()).toBe(icons)
})

test('an add icon comes and goes with the rights', async () => {
  permissionStore.setPermissions({ c_auth: '', p_auth: '' })
  openBar([add, { url: 'click', authVal: 'add', authType: 'c_auth' }])
  const icons = []
  // The first icon goes by p_auth, the second by c_auth. The same digit differs between them: "0"
  // allows adding in p_auth but not in c_auth, and "2" the other way round.
  for (const [c_auth, p_auth] of [
    ['', '0,3'],
    ['2', '0'],
    ['0', '2'],
  ] as const) {
    permissionStore.setPermissions({ c_auth, p_auth })
    await nextTick()
    icons.push(shown())
  }
  expect(icons).toEqual([1, 2, 0])
})

test('an icon that comes later takes no focus from another', async () => {
  vi.mocked($api.getMemberUse).mockResolvedValue({ code: 1, data: { p_identity: 1 } as never })
  permissionStore.setPermissions({ c_auth: '', p_auth: '0' })
  openBar([
    { ...settings, name: '设置' },
    { ...add, name: '添加' },
  ])
  // Only the add icon is there yet. The settings icon then comes before it, and if elements were
  // reused by position, the focus would end up on that one.
  document.querySelector<HTMLElement>('.navbar-button')!.focus()
  await settled()
  expect(shown()).toBe(2)
  expect(document.activeElement!.getAttribute('aria-label')).toBe('添加')
})

test('icons that come later have the same rights', async () => {
  vi.mocked($api.getMemberUse).mockResolvedValue({ code: 1, data: { p_identity: 1 } as never })
  permissionStore.setPermissions({ c_auth: '', p_auth: '0' })
  const buttons = openBar([])
  // Puts an object in place of the "1" at the end of the url, so that its id is asked about as
  // `menu_id`.
  const ofAlbums = { ...settings, url: `${settings.url.slice(0, -1)}${encodeURIComponent('{"id":89}')}` }
  buttons.value = [ofAlbums, { ...add }]
  await settled()
  expect($api.getMemberUse).toHaveBeenLastCalledWith(expect.objectContaining({ menu_id: 89 }))
  expect(shown()).toBe(2)
  // The rights decide what is shown without writing to the page's own button.
  expect(buttons.value[0]!.hide).toBe(true)
})

test('a bar without checks leaves its icons to the page', async () => {
  // Calls from the tests before would otherwise count in the last check.
  vi.mocked($api.getMemberUse).mockClear()
  openBar([settings, { ...add, hide: false }], { from: 'qvbank' })
  await settled()
  expect(shown()).toBe(1)
  expect($api.getMemberUse).not.toHaveBeenCalled()
})
