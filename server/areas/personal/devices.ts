/*
 * Shows a user the devices behind his sessions, removes one on request, and reports the PC login
 * that is open. Sessions aren't devices: several may belong to one, and the DEVICE expression
 * gives them a common key. Listing and deleting both rely on that key, so what is shown as one
 * device is also deleted as one.
 */
import type { LoginDevice } from '../../../src/service/types/personal'
import type { Family } from '../../core/family'
import { done, refuse } from '../../core/reply'
import { showTime } from '../../core/time'
import { signOutPc } from '../account/presence'

/**
 * One session, with device as the computed key; ended_at is null while it is still open.
 */
interface SessionRow {
  id: number
  device: string
  client: 'app' | 'pc'
  equipment: string
  type: string
  time: number
  ended_at: number | null
}

/** A phone is known by its secret, a PC client by what it says of itself. */
const DEVICE = `case device_hash when '' then client || ' ' || equipment || ' ' || type else device_hash end`

const BY_SCANNING = 3

/** Where a user has signed in. Each device is shown once, however often that was. */
export const devicesFamily: Family = {
  operations: {
    getLoginEquipment: ({ db, user, session }) => {
      // The order decides which session stands for its device: the caller's own first, then open
      // ones, then the newest.
      const sessions = db.all<SessionRow>(
        `select id, ${DEVICE} as device, client, equipment, type, max(active_at, created_at) as time, ended_at
         from sessions where user_id = ? order by id = ? desc, ended_at is null desc, id desc`,
        user.id,
        session.id,
      )
      const seen = new Set<string>()
      // Set.add returns the set, which is truthy, so the first session of each device is kept and
      // later ones dropped. Take session 5 as the caller's on Y, with 7 open and 9 ended on X: the
      // order is 5, 7, 9, and X is shown by 7, as online.
      const latest = sessions.filter(({ device }) => !seen.has(device) && seen.add(device))
      // is_online is 1 only for the session that asks, so other devices listed under online carry
      // 0. A type without a name of its own is shown as stored.
      const shown = (row: SessionRow): LoginDevice => ({
        id: row.id,
        equipment: row.equipment || '未知设备',
        type: typeNames[row.type] ?? row.type,
        time_str: showTime(row.time),
        is_online: Number(row.id === session.id),
      })
      const online = latest.filter(({ ended_at }) => ended_at === null)
      // online is an object keyed by session id, and such keys run in ascending order whatever the
      // order of the rows; offline is an array and keeps it.
      return {
        online: Object.fromEntries(online.map((row) => [row.id, shown(row)])),
        offline: latest.filter(({ ended_at }) => ended_at !== null).map(shown),
      }
    },

    /** The service forgets the device, which signs it out. */
    delLoginStatus: ({ service, db, params, user, session }) => {
      // The user id is part of the lookup, so another user's session counts as not found.
      const deviceOf = (id: number) =>
        db.get<{ device: string; client: string }>(
          `select ${DEVICE} as device, client from sessions where id = ? and user_id = ?`,
          id,
          user.id,
        )
      const chosen = deviceOf(params.id('id')) ?? refuse('该设备已被删除')
      // Devices are compared, not session ids, so an older session of the device in use can't be
      // chosen either.
      if (chosen.device === deviceOf(session.id)?.device) refuse('不能删除当前登录的设备')
      if (chosen.client === 'pc') signOutPc(service, user.id)
      // All sessions of the device go at once; if just the chosen one went, an older one would
      // bring the device back into the list.
      db.run(`delete from sessions where user_id = ? and ${DEVICE} = ?`, user.id, chosen.device)
      return done('删除成功')
    },

    pcLoginNew: ({ db, user }) => {
      // Only the newest open PC session counts; if there is none, the answer is an empty object
      // without info.
      const pc = db.get<{ equipment: string; type: string; created_at: number }>(
        `select equipment, type, created_at from sessions
         where user_id = ? and client = 'pc' and ended_at is null order by id desc limit 1`,
        user.id,
      )
      if (!pc) return {}
      const { equipment, type, created_at } = pc
      const login_time_str = showTime(created_at)
      return { info: { equipment, type, serial: '', login_time_str, extend: BY_SCANNING } }
    },
  },
}

/** As the app names its kind of device when it signs in. */
const typeNames: Partial<Record<string, string>> = { phone: '手机', pad: '平板', pc: '电脑' }
