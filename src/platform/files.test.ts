/*
 * Checks when a name is given the ending of its stored file.
 */
import { expect, test } from 'vitest'
import { withEnding } from './files'

// The ".2" of 图纸1.2 is no ending, as one must begin with a letter.
test.each([
  ['3 号楼主体进度', 'IMG_01.jpg', '3 号楼主体进度.jpg'],
  ['基坑(2)', 'IMG_01.jpg', '基坑(2).jpg'],
  ['图纸1.2', '图纸.pdf', '图纸1.2.pdf'],
  ['合同.PDF', 'a.pdf', '合同.PDF'],
  ['照片.png', '照片.jpg', '照片.png'],
  [undefined, '照片.jpg', '照片.jpg'],
  ['说明', 'file', '说明'],
])('%s, stored as %s, is saved as %s', (name, storedName, saved) => {
  expect(withEnding(name, storedName)).toBe(saved)
})
