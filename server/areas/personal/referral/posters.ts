import { renderAsync } from '@resvg/resvg-js'
import type { FastifyInstance } from 'fastify'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import encodeQR from 'qr'
import type { Service } from '../../../core/family'

const PATH = '/api/personal/poster'
const MOST_A_MINUTE = 60

/** Their texts are outlines, because a server rarely has Chinese letters. The white card has room for the code. */
const posters = new Map(
  ['site', 'materials', 'approval'].map((name) => [
    `${name}.png`,
    readFileSync(join(import.meta.dirname, `../posters/${name}.svg`), 'utf8'),
  ]),
)
const CODE_PLACE = 'x="215" y="710" width="320" height="320"'

export const posterAddresses = (code: string): string[] =>
  [...posters.keys()].map((name) => `${PATH}/${code}/${name}`)

/** The posters of a user lead to the registration, at the address by which the app was reached. */
export function servePosters(app: FastifyInstance, { db }: Pick<Service, 'db'>): void {
  const limited = { config: { rateLimit: { max: MOST_A_MINUTE, timeWindow: '1 minute' } } }
  app.get<{ Params: { code: string; name: string } }>(
    `${PATH}/:code/:name`,
    limited,
    async (request, reply) => {
      const { code, name } = request.params
      const poster = posters.get(name)
      if (!poster || !db.get('select 1 from invite_codes where code = ?', code)) return reply.callNotFound()
      const link = `${request.protocol}://${request.host}/#/pages/myProperty/register/register?invite_code=${code}`
      const picture = encodeQR(link, 'svg').replace('<svg', `<svg ${CODE_PLACE}`)
      reply.type('image/png').header('cache-control', 'private, max-age=3600')
      const drawn = await renderAsync(poster.replace('</svg>', `${picture}</svg>`), {
        font: { loadSystemFonts: false },
      })
      return drawn.asPng()
    },
  )
}
