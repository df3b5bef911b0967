/*
 * Lists income and withdrawals, takes requests for withdrawals and lets them be decided. A request
 * goes through wantedBy, which checks the form, then the password, then a transaction that looks
 * for a repeat, compares the amount with freeBalance and inserts a row, in review by default. The
 * key for the decision is printed, while the row keeps its hash; the route hashes the key it
 * receives and finds the row by that. Balances need no update, because they are summed from these
 * rows.
 */
import { randomBytes } from 'node:crypto'
import { isDeepStrictEqual } from 'node:util'
import type { CallOf, Family } from '../../../core/family'
import { paged } from '../../../core/paging'
import { Params } from '../../../core/params'
import { requirePassword } from '../../../core/password'
import { done, refuse } from '../../../core/reply'
import { hashSecret } from '../../../core/session'
import { showTime } from '../../../core/time'
import { insert } from '../../../core/insert'
import { balanceTables, freeBalance, yuan } from './balances'
import { IN_REVIEW, PAID, REFUSED } from './withdrawalStates'

const REVIEW_PATH = '/api/market/review'
const WECHAT = 1

const ways: Partial<Record<number, string>> = { [WECHAT]: '微信', 2: '支付宝' }
const states: Partial<Record<number, string>> = {
  [PAID]: '已到账',
  [IN_REVIEW]: '审核中',
  [REFUSED]: '已拒绝',
}

interface IncomeRecord {
  money: number
  invitation_id: number | null
  created_at: number
}

interface WithdrawalRecord {
  type: number
  money: number
  status: number
  created_at: number
}

/** What a user has earned and takes out. Whoever runs the service reviews withdrawals, by addresses on the console. */
export const withdrawalsFamily: Family = {
  tables: balanceTables,

  operations: {
    getAmountList: ({ db, params, user }) => {
      const page = paged<IncomeRecord>(db, params, {
        columns: 'money, invitation_id, created_at',
        from: 'referral_income where user_id = ?',
        values: [user.id],
        order: 'created_at desc, id desc',
      })
      // Income with an invitation is a red packet, the rest a share of an order.
      const data = page.data.map(({ money, invitation_id, created_at }) => ({
        createtime_str: showTime(created_at),
        type_ch: invitation_id ? '邀请注册奖励' : '交易分润',
        money_str: `+${yuan(money)}`,
      }))
      return { ...page, data }
    },

    getWithdrawalList: ({ db, params, user }) => {
      const page = paged<WithdrawalRecord>(db, params, {
        columns: 'type, money, status, created_at',
        from: 'withdrawals where user_id = ?',
        values: [user.id],
        order: 'created_at desc, id desc',
      })
      const data = page.data.map(({ type, money, status, created_at }) => ({
        type_ch: `提现至${ways[type]}`,
        createtime_str: showTime(created_at),
        money: yuan(money),
        status,
        status_str: states[status] ?? '',
      }))
      return { ...page, data }
    },

    getApplyForWithdrawal: async (call) => {
      const { db, params, service, user } = call
      // Comes before the password, so a form that makes no sense is refused without checking it.
      const wanted = wantedBy(call)
      await requirePassword(call, '支付密码错误')
      // The balance is read here, after the password was awaited, since other requests may have
      // run meanwhile. Check and insert share one transaction, so 20 requests for the whole
      // balance yield one withdrawal.
      return db.transaction(() => {
        // An empty request_id becomes null. In SQL null equals nothing, so no repeat is found, and
        // the unique rule lets a user have many such rows.
        const request_id = params.text('request_id') || null
        const repeated = db.get<typeof wanted>(
          'select type, money, account, realname from withdrawals where user_id = ? and request_id = ?',
          user.id,
          request_id,
        )
        // isDeepStrictEqual also compares prototypes, so the row is spread into a plain object
        // first. The selected columns must match the fields of wantedBy, or an honest repeat would
        // be refused.
        if (repeated && !isDeepStrictEqual({ ...repeated }, wanted))
          refuse('刚才的申请已经提交，请在提现明细中核对')
        if (!repeated) {
          if (wanted.money > freeBalance(db, user.id)) refuse('提现金额不能大于可提现余额')
          // 24 bytes give 32 characters of base64url, none of which needs escaping in an address.
          const key = randomBytes(24).toString('base64url')
          const { type, money, account, realname } = wanted
          const secret = { request_id, review_hash: hashSecret(key) }
          insert(db, 'withdrawals', { user_id: user.id, type, money, account, realname, ...secret })
          const address = `${REVIEW_PATH}?key=${key}&status=`
          service.print(
            `提现审核 ${user.username} ${ways[type]} ${yuan(money)} 元 打款 ${address}${PAID} 拒绝 ${address}${REFUSED}`,
          )
        }
        // A repeat gets here too and receives the same answer as the first request, with nothing
        // inserted or printed.
        return done('提交成功，等待平台审核')
      })
    },
  },

  routes(app, { db }) {
    app.get(REVIEW_PATH, (request, reply) => {
      const params = new Params<'key' | 'status'>(request.query)
      // Any status other than 1 counts as a refusal, so the column receives one of the two final
      // states.
      const status = params.number('status') === PAID ? PAID : REFUSED
      // Clearing the hash makes the key work once: the second use of either address finds no row
      // and changes nothing.
      const reviewed = db.run(
        'update withdrawals set status = ?, review_hash = null where review_hash = ?',
        status,
        hashSecret(params.text('key')),
      )
      reply.type('text/plain; charset=utf-8')
      return reviewed ? states[status] : '该提现已审核'
    })
  },
}

/** What is asked for, once it makes sense. */
function wantedBy({ db, params, user }: CallOf<'getApplyForWithdrawal'>) {
  const type = params.number('type')
  if (!ways[type]) refuse('请选择提现方式')
  const money = centsIn(params.text('money'))
  // centsIn gives 0 for unreadable text and for a typed 0, so both end here.
  if (!money) refuse('提现金额需大于0元')
  if (type !== WECHAT) {
    const account = params.required('account', '请输入支付宝账号')
    return { type, money, account, realname: params.required('realname', '请输入支付宝姓名') }
  }
  // The money goes to the account that is bound, whatever the phone calls it.
  const bound = db.get<{ nickname: string }>(
    'select nickname from users where id = ? and wx_id is not null',
    user.id,
  )
  return { type, money, account: '', realname: (bound ?? refuse('请绑定微信账号')).nickname }
}

/** An amount as people type it; 0 for anything that isn't one above 0. */
function centsIn(text: string): number {
  // Takes up to nine digits with at most two decimals: '5.' is 500 and '.5' is 50, while '1e1',
  // '-5' and '1.234' are refused.
  const isAmount = /^(\d{1,9}(\.\d{0,2})?|\.\d{1,2})$/.test(text.trim())
  // Rounding is needed because 0.29 * 100 is 28.999999999999996 in floating point and has to
  // become 29.
  return isAmount ? Math.round(Number(text) * 100) : 0
}
