// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref, shallowRef } from 'vue'
import type { UploadItem } from '@/service/types/uploadItem'
import type { FileTag } from '@/service/types/fileTag'
import type { AttachmentRef } from '@/service/types/attachmentRef'
import AttachedFiles from './AttachedFiles.vue'
import Attachment from './attachment.vue'
import FormAss from './FormAss.vue'
import PictureEditor from './PictureEditor.vue'
import TagEditor from './TagEditor.vue'

vi.mock('@/platform/useKept', () => ({ useKept: () => undefined }))
// The page hook never calls back, so nothing here depends on a page being shown.
vi.mock('@/platform/pageHooks', () => ({ onPageShow: () => {}, usePageContext: () => ({}) }))
vi.mock('@/platform/pickFiles', () => ({
  // The contents are two and three bytes long, so the sizes expected further down tell the files
  // apart.
  pickFiles: async () => [new File(['12'], 'c.pdf'), new File(['123'], 'd.pdf')],
  pickImages: async () => [new File([], 'a.png', { type: 'image/png' }), new File([], 'b.png')],
}))
vi.mock('@/platform/shrinkImage', () => ({ shrinkImage: (photo: File) => photo }))
/**
 * Each pending upload leaves its resolver here under its file name, so a test decides when and in
 * which order files arrive. Vitest hoists the mock above this line; that works because the object
 * is touched only once an upload runs.
 */
const uploads: Record<string, () => void> = {}
vi.mock('@/app/files/ossFileUpload', () => ({
  async uploadInto(_folder: string, source: Promise<File>) {
    const { name } = await source
    await new Promise<void>((resolve) => (uploads[name] = resolve))
    return { success: true, data: { path: `/${name}`, name } }
  },
}))

const stored = (id: string): UploadItem => ({
  id,
  name: `${id}.pdf`,
  size: 0,
  catalog: `/${id}.pdf`,
  fileType: 'pdf',
  status: '1',
  loadProgress: 100,
})
/**
 * A timer fires after the promise callbacks already queued, so the chain behind an upload and
 * Vue's redraw have run by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
/**
 * Looks through the whole document, so rows of the field mounted before each test are counted too.
 */
const names = () => [...document.querySelectorAll('.name')].map((name) => name.textContent)
const tap = (text: string) =>
  [...document.querySelectorAll('button')].find((button) => button.textContent?.trim() === text)!.click()

const files = shallowRef<UploadItem[]>([])
const field = shallowRef<InstanceType<typeof Attachment>>()
/**
 * The trip through JSON hands back equal but new objects, so the field can't recognise its own
 * rows by identity.
 */
const change = vi.fn((list: UploadItem[]) => {
  files.value = structuredClone(JSON.parse(JSON.stringify(list)) as UploadItem[])
})

/** A host that puts the uploaded files back into the field, as forms do. */
beforeEach(() => {
  document.body.innerHTML = '<main></main>'
  files.value = [stored('old')]
  // Forgets the calls of the previous test but keeps the implementation.
  change.mockClear()
  createApp(() => h(Attachment, { ref: field, default: files.value, onChange: change })).mount('main')
})

test('uploads under way stay when the host puts back what is there', async () => {
  tap('点击上传')
  await nextTick()
  tap('相册')
  await settled()
  // The second picture arrives first: the host now puts back a list that lacks a.png, which must
  // stay visible as an upload under way.
  uploads['b.png']!()
  await settled()
  expect(names()).toEqual(['old.pdf', 'a.png', 'b.png'])
  uploads['a.png']!()
  await settled()
  // The host ends up with both, in the order of choice and not of arrival.
  expect(files.value.map((file) => file.catalog)).toEqual(['/old.pdf', '/a.png', '/b.png'])
})

test('picked files join once, and the host is told each time', async () => {
  // "old" is there already, so only "new" joins; the second call adds nothing and still counts as
  // a change.
  field.value!.onSnapshootConfirm([stored('old'), stored('new')])
  field.value!.onSnapshootConfirm([stored('new')])
  await settled()
  expect(names()).toEqual(['old.pdf', 'new.pdf'])
  expect(change).toHaveBeenCalledTimes(2)
})

test('a list that the host replaces is shown without an event', async () => {
  files.value = [stored('other')]
  await settled()
  expect(names()).toEqual(['other.pdf'])
  expect(change).not.toHaveBeenCalled()
})

test('files of a remark that arrive in the same moment are all handed back', async () => {
  const remark = shallowRef<AttachmentRef[]>([{ name: 'old.pdf', image: '/old.pdf', size: 1 }])
  const attached = shallowRef<InstanceType<typeof AttachedFiles>>()
  const keep = (list: AttachmentRef[]) => (remark.value = list)
  createApp(() =>
    h(AttachedFiles, { ref: attached, modelValue: remark.value, 'onUpdate:modelValue': keep }),
  ).mount(document.body.appendChild(document.createElement('div')))
  await attached.value!.pick()
  await settled()
  expect(attached.value!.isReady()).toBe(false)
  // Both finish before anything is awaited, so the host has had no chance to redraw between them.
  // Adding each file to the list last handed in would lose one of the two.
  uploads['d.pdf']!()
  uploads['c.pdf']!()
  await settled()
  expect(remark.value).toEqual([
    { name: 'old.pdf', image: '/old.pdf', size: 1 },
    { name: 'c.pdf', image: '/c.pdf', size: 2 },
    { name: 'd.pdf', image: '/d.pdf', size: 3 },
  ])
})

test('pictures keep the order in which they were chosen, whichever arrives first', async () => {
  const pictures = ref([{ url: '/old.png' }])
  // There is no update listener: the result is read from the very array handed in, so the editor
  // has to change it in place.
  createApp(() => h(PictureEditor, { modelValue: pictures.value })).mount(
    document.body.appendChild(document.createElement('div')),
  )
  document.querySelector<HTMLElement>('.tiles [aria-label="添加图片"]')!.click()
  await settled()
  for (const name of ['b.png', 'a.png']) {
    uploads[name]!()
    await settled()
  }
  expect(pictures.value.map(({ url }) => url)).toEqual(['/old.png', '/a.png', '/b.png'])
})

test('files go to the tag that they were picked for', async () => {
  const tags = ref<FileTag[]>([
    { sign: '图纸', files: [] },
    { sign: '合同', files: [] },
  ])
  createApp(() => h(TagEditor, { modelValue: tags.value, question: () => '' })).mount(
    document.body.appendChild(document.createElement('div')),
  )
  // Picks for the second tag; d.pdf is left uploading to the end.
  document.querySelectorAll<HTMLElement>('.upload')[1]!.click()
  await settled()
  uploads['c.pdf']!()
  await settled()
  expect(tags.value.map(({ files }) => files)).toEqual([
    [],
    [{ name: 'c.pdf', path: '/c.pdf', type: 'file' }],
  ])
  // "old.pdf" belongs to the field mounted before the test, and d.pdf shows as a row although no
  // tag holds it yet.
  expect(names()).toEqual(['old.pdf', 'd.pdf'])
})

test('a record that is read anew shows its present files', async () => {
  const record = (name: string) => ({
    file_arr: [{ sign: '', files: [{ name, path: `/${name}`, type: 'pdf' }] }],
    images_arr: [],
  })
  const info = shallowRef(record('旧.pdf'))
  // Mounting empties the body first, so the text found below comes from this component alone.
  createApp(() => h(FormAss, { info: info.value })).mount(document.body)
  // The whole record is replaced, since a shallow ref notices no change inside it.
  info.value = record('新.pdf')
  await nextTick()
  expect(document.body.textContent).toContain('新.pdf')
})
