/*
 * Replaces the platform by mocks that write what they did into one shared list, so that each case
 * can check which steps ran and in which order. The phone itself is played by a stubbed
 * `navigator`.
 */
import { expect, test, vi } from 'vitest'
import { saveToAlbum } from './downloads'

const { did, user } = vi.hoisted(() => ({ did: [] as string[], user: { chooses: true } }))
vi.mock('@/platform/files', () => ({
  downloadFile: async () => new File([], 'a.png'),
  saveFile: () => did.push('downloads'),
  // Notes the share sheet, then answers with the user's choice.
  shareFile: async () => (did.push('share sheet'), user.chooses),
}))
vi.mock('@/platform/permissionPrompt', () => ({
  explainDuring: (_: string, act: () => Promise<unknown>) => act(),
}))
vi.mock('@/platform/toast', () => ({
  showToast: (text: string) => did.push(text),
  underVeil: (work: Promise<unknown>) => work,
}))
// `push` returns the new length, which is above zero and so counts as a yes.
vi.mock('@/components/dialogs/confirmed', () => ({ confirmed: async () => did.push('question') }))

const iPhone = { userAgent: 'iPhone', share: () => {} }

// The question comes only where `isActive` is exactly false; the plain iPhone has no
// `userActivation` and goes straight to the share sheet.
test.each([
  { phone: 'Android', navigator: { userAgent: 'Android' }, does: ['downloads', '保存成功'] },
  { phone: 'an iPhone', navigator: iPhone, does: ['share sheet', '保存成功'] },
  { phone: 'an iPhone whose user chooses nothing', navigator: iPhone, chooses: false, does: ['share sheet'] },
  {
    phone: 'an iPhone with a slow line',
    navigator: { ...iPhone, userActivation: { isActive: false } },
    does: ['question', 'share sheet', '保存成功'],
  },
])('$phone saves a picture by $does', async ({ navigator, chooses = true, does }) => {
  vi.stubGlobal('navigator', navigator)
  user.chooses = chooses
  // Emptied in place, because the mocks hold this same array.
  did.length = 0
  await saveToAlbum('/files/a.png')
  expect(did).toEqual(does)
})
