/*
 * Draws a plan, writes a short text of minutes, puts both into the object store and returns them
 * as finished uploads that sample records can carry. The store gets the plain key, while `catalog`
 * holds the bucket and the encoded key.
 */
import { existsSync } from 'node:fs'
import { Readable } from 'node:stream'
import type { UploadItem } from '../../src/service/types/uploadItem'
import type { Service } from '../core/family'
import { BUCKET, ObjectFiles } from '../storage/objectFiles'
import { pngOf } from './drawing'

const walls = 'M40 40H600V400H40ZM40 200H260M260 40V140M260 180V400M430 200V400M260 200H360M400 200H600'
/**
 * It has to do without text elements, since pngOf loads no system fonts.
 */
const plan = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="440"><rect width="640" height="440" fill="#fff"/>
  <path d="${walls}" fill="none" stroke="#1f2937" stroke-width="7"/></svg>`
const minutes = '滨江花园二期工程例会纪要\n\n一、本周完成3号楼五层梁板浇筑。\n二、下周安排砌体样板验收。\n'

/** Two files that the sample records of all areas have in common, stored like any other. */
export async function sampleFiles({ settings }: Service): Promise<UploadItem[]> {
  const files = new ObjectFiles(settings.dataDir)
  const contents: [name: string, fileType: string, content: Buffer][] = [
    ['标准层平面图.png', 'img', pngOf(plan)],
    ['工程例会纪要.txt', 'txt', Buffer.from(minutes)],
  ]
  return Promise.all(
    contents.map(async ([name, fileType, content]) => {
      const key = `示例/${name}`
      // A later run finds the files and writes nothing. The size still comes from the content made
      // here, in bytes and not in characters.
      if (!existsSync(files.pathOf(key))) await files.write(key, Readable.from([content]))
      return {
        id: name,
        name,
        size: content.length,
        catalog: `/${BUCKET}/${encodeURI(key)}`,
        fileType,
        status: 1,
        loadProgress: 100,
      }
    }),
  )
}
