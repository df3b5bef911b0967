import { expect, it } from 'vitest'
import { byInitial, withMobiles } from './phoneContacts'

it('takes every mobile number of the mainland, however it is written', () => {
  const contacts = [
    { name: '王刚', numbers: ['+86 138-0013-8000', '8613800138000', '010-62345678', '13900139000'] },
    { name: '李明', numbers: ['12800138000'] },
    { numbers: ['13700137000'] },
  ]
  expect(withMobiles(contacts)).toEqual([
    { name: '王刚', phone: '13800138000' },
    { name: '王刚', phone: '13900139000' },
    { name: undefined, phone: '13700137000' },
  ])
})

it('sorts contacts as an address book does, and finds them by name or number', () => {
  const names = [
    '周志强',
    'anna',
    '安全员小何',
    undefined,
    '3号楼电工',
    '马超群',
    '任小龙',
    '吕梁',
    '孙丽',
    '2号塔吊',
  ]
  const contacts = names.map((name, index) => ({ name, phone: `1380013800${index}` }))
  const initials = (keyword?: string) =>
    byInitial(contacts, keyword)
      .map(([initial]) => initial)
      .join('')
  expect(initials()).toBe('23#ALMRSZ')
  expect(byInitial(contacts, 'ANN')).toEqual([['A', [contacts[1]]]])
  expect(initials('13800138003')).toBe('#')
})
