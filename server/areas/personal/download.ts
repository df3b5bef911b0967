/*
 * Serves one fixed Chinese HTML page that tells phone and computer users how to open the app in a
 * browser or add it to the home screen.
 */
import type { Family } from '../../core/family'

export const DOWNLOAD_PATH = '/download/download.php'

/**
 * Built once when the module loads. The empty data: icon keeps browsers from asking for
 * /favicon.ico, and target="_top" makes the link leave a frame that the page may be shown in.
 */
const page = `<!doctype html>
<html lang="zh-CN">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>下载栎川工程助手</title>
  <link rel="icon" href="data:," />
  <style>
    body { max-width: 420px; margin: 0 auto; padding: 48px 24px; font: 16px/1.7 system-ui, sans-serif; color: #1b1f26; }
    img { width: 72px; }
    a { display: block; margin: 28px 0; padding: 12px; color: #fff; text-align: center; text-decoration: none; background: #155ddd; border-radius: 10px; }
    li { margin-bottom: 8px; }
  </style>
  <img src="/static/app/logo.svg" alt="" />
  <h1>栎川工程助手</h1>
  <p>这里没有安装包，应用在浏览器中直接使用。</p>
  <a href="/" target="_top">打开应用</a>
  <ul>
    <li>iPhone：在 Safari 中打开应用，点“分享”，再点“添加到主屏幕”。</li>
    <li>安卓手机：在浏览器菜单中点“添加到主屏幕”。</li>
    <li>电脑：在浏览器中打开同一个地址。</li>
  </ul>
</html>
`

/** Where the app is to be had; of a service for trying and developing, in the browser alone. */
export const downloadFamily: Family = {
  routes(app) {
    app.get(DOWNLOAD_PATH, (_request, reply) => reply.type('text/html; charset=utf-8').send(page))
  },
}
