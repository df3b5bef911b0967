import { nth } from './writer'

export const places = [
  '1 号楼',
  '2 号楼',
  '3 号楼',
  '5 号楼',
  '地下室 A 区',
  '地下室 B 区',
  '配电房',
  '物业用房',
  '南侧道路',
]

/** Two lists of different lengths meet in ever new pairs. */
export const about = (matters: string[], number: number) => `${nth(places, number)}${nth(matters, number)}`
