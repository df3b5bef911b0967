import { createApp } from './app'
import { readSettings } from './settings'
import { stop } from './stop'

const app = await createApp(readSettings(process.env))
const address = await app.listen({
  host: process.env.HOST ?? '0.0.0.0',
  port: Number(process.env.PORT ?? 8600),
})
console.log(`服务已启动 ${address.replace('0.0.0.0', '127.0.0.1')}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void stop(app))
