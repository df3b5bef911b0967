import { nth } from './writer'

export const places = [
  '1号楼',
  '2号楼',
  '3号楼',
  '5号楼',
  '地下室A区',
  '地下室B区',
  '配电房',
  '物业用房',
  '南侧道路',
]

/** Two lists of different lengths meet in ever new pairs. */
export const about = (matters: string[], number: number) => `${nth(places, number)}${nth(matters, number)}`
