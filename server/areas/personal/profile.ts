/*
 * Gives out the provinces with their cities and changes a user's picture, name or region. The
 * number in type picks a function from changes, which checks the parameters and returns the
 * columns to write; changeUserInfo then writes them one by one.
 */
import { areaList } from '@vant/area-data'
import type { City, Province } from '../../../src/service/types/personal'
import type { CallOf, Family } from '../../core/family'
import { done, refuse } from '../../core/reply'
import { usernameOf } from '../../core/username'

const entriesOf = (list: Record<string, string>): City[] =>
  Object.entries(list).map(([adcode, name]) => ({ adcode, name }))

const cities = entriesOf(areaList.city_list)
/**
 * A city belongs to the province with the same first two digits: 330100 goes under 330000, as both
 * begin with 33.
 */
const provinces: Province[] = entriesOf(areaList.province_list).map((province) => ({
  ...province,
  city_list: cities.filter(({ adcode }) => adcode.slice(0, 2) === province.adcode.slice(0, 2)),
}))

/** What others see of a user, as far as the user changes it alone. */
export const profileFamily: Family = {
  operations: {
    getAreaList: () => provinces,

    changeUserInfo: (call) => {
      const { db, params, user } = call
      const change = changes[params.number('type')] ?? refuse('请选择要修改的内容')
      // Column names can't be bound as values, so they go into the SQL as text. They must keep
      // coming from the keys written out in changes, not from the request.
      for (const [column, value] of Object.entries(change(call))) {
        db.run(`update users set ${column} = ? where id = ?`, value, user.id)
      }
      return done('更改成功')
    },
  },
}

type Column = 'avatar' | 'username' | 'province' | 'city'

const changes: Partial<Record<number, (call: CallOf<'changeUserInfo'>) => Partial<Record<Column, string>>>> =
  {
    1: ({ params }) => ({ avatar: params.required('avatar', '请选择图片') }),
    2: ({ params }) => ({ username: usernameOf(params, '请输入您的姓名') }),
    // The city is looked for among those of the chosen province, so 330000 with 320100 finds none
    // and is refused before anything is written.
    3: ({ params }) => {
      const province = provinces.find(({ adcode }) => adcode === params.text('province'))
      const city = province?.city_list.find(({ adcode }) => adcode === params.text('city'))
      return province && city ? { province: province.adcode, city: city.adcode } : refuse('请选择地区')
    },
  }
