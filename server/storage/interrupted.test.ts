/*
 * Uploads files through the app's storeFile to a real service process while requests lose their
 * answers or the process is killed. The mocked transfer names each request's step, takes the next
 * fault listed for it in line.faults, and reports status 0 whenever there was one, even if the
 * service did the work. The tests share the line object, whose url changes with every restart.
 * Each test counts as passed when the address that storeFile returns gives back the very bytes
 * that were sent.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { signInUser } from '../../tests/session'
import { startService, type Service } from '../../tests/service'
import { storeFile } from '@/service/storage/storeFile'

type Fault = 'answer lost' | 'killed before it' | 'killed during it' | 'killed after it'

/**
 * The mock factories below are moved above the imports, so what they use has to be hoisted as
 * well.
 */
const line = vi.hoisted(() => ({
  url: '',
  token: '',
  /** What happens to the first requests of a step: "uploads" starts, a number is a part's, "uploadId" joins them. */
  faults: {} as Partial<Record<string, Fault[]>>,
  kill: async () => {},
}))

vi.hoisted(() => vi.stubGlobal('navigator', { onLine: true }))
vi.mock('@/appSettings', () => ({ appSettings: { storageUrl: '/files' } }))
vi.mock('@/service/api', () => ({
  $api: {
    getAliSettings: async () =>
      (await fetch(`${line.url}/api/oss/getStsToken?token=${line.token}`, { method: 'POST' })).json(),
  },
}))
vi.mock('@/platform/transfer', () => ({
  async transfer(address: string, { method, headers, content }: RequestInit & { content?: Blob }) {
    const query = new URL(address, line.url).searchParams
    const step = query.get('partNumber') ?? ['uploads', 'uploadId'].find((name) => query.has(name)) ?? 'whole'
    const fault = line.faults[step]?.shift()
    if (fault === 'killed before it') await line.kill()
    const answer = fetch(line.url + address, { method, headers, body: content })
      .then(async (reply) => ({ status: reply.status, responseText: await reply.text() }))
      .catch(() => ({ status: 0, responseText: '' }))
    // The kill comes 2 ms after sending, so it can hit the service at varying points of its work.
    // The catch above turns the broken connection into status 0.
    if (fault === 'killed during it') await wait(2).then(line.kill)
    const { status, responseText } = await answer
    if (fault === 'killed after it') await line.kill()
    return fault ? { status: 0, responseText: '' } : { status, responseText }
  },
}))

let service: Service
let hurry: NodeJS.Timeout

beforeAll(async () => {
  const network = new EventTarget()
  vi.stubGlobal('window', network)
  // Each failed request is tried again at once.
  hurry = setInterval(() => network.dispatchEvent(new Event('online')), 10)
  service = await startService()
  line.url = service.url
  line.token = (await signInUser(service.url, service.accounts[0]!.mobile, service.password)).token
  // The new process works on the same data folder and may listen elsewhere, hence the new url. The
  // token stays, so the session has to outlive the kill.
  line.kill = async () => {
    process.kill(service.processId, 'SIGKILL')
    service = await startService(service.dataFolder)
    line.url = service.url
  }
})
afterAll(async () => {
  clearInterval(hurry)
  await service.stop()
})

const MB = 1024 * 1024
/**
 * 655,360 ascending 32-bit numbers: no two places hold the same four bytes, so a part that is
 * missing, doubled or out of place shows in the comparison.
 */
const content = Buffer.from(Uint32Array.from({ length: (2.5 * MB) / 4 }, (_, position) => position).buffer)

/** Uploads this much in the face of these faults; whether what is told as stored is there and whole. */
async function store(size: number, faults: typeof line.faults) {
  line.faults = faults
  const sent = content.subarray(0, size)
  const transfer = { signal: new AbortController().signal, patience: Infinity }
  const address = await storeFile(new File([sent], '照片.jpg'), '网盘/', transfer)
  // line.url is read only now, since a kill during the upload may have replaced it.
  const stored = await fetch(line.url + encodeURI(address))
  return stored.ok && sent.equals(Buffer.from(await stored.arrayBuffer()))
}

test('an empty file is stored, too', async () => {
  expect(await store(0, {})).toBe(true)
})

test.each(['uploads', '1', '3', 'uploadId', 'whole'])('the answer to "%s" may be lost', async (step) => {
  // Only a small file goes in one request and meets the "whole" fault. Repeating such a PUT under
  // the same key brings a 409, as the first one already took the name.
  const size = step === 'whole' ? 1000 : content.length
  expect(await store(size, { [step]: ['answer lost', 'answer lost'] })).toBe(true)
})

test('the service may be killed at every step', async () => {
  const kills: Fault[] = ['killed before it', 'killed during it', 'killed after it']
  // Three requests for part 2 fail in turn and the fourth gets through. Joining is tried with a
  // fresh upload for each kill instead.
  expect(await store(content.length, { 2: kills })).toBe(true)
  for (const kill of kills) expect(await store(content.length, { uploadId: [kill] })).toBe(true)
})
