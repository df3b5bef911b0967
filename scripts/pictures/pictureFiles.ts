import { Resvg } from '@resvg/resvg-js'
import { mkdir, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import sharp from 'sharp'
import type { HtmlTagDescriptor, Plugin } from 'vite'
import { iconNames } from '../../src/components/icons/iconNames.ts'
import { iconShape } from './iconShape.ts'
import { kitIconStyles } from './kitIcons.ts'
import { pictures } from './pictures.ts'

const iconModule = 'virtual:icon-shapes'
const kitIconModule = 'virtual:kit-icons.css'

/** A picture's units are pixels of the page; the best phones have three dots to each. */
const dotsPerPixel = 3

/** The app's own icon, which a phone also shows while the app starts. */
const appIcon = { name: 'app/logo.png', width: 512 }

async function pictureFile(name: string): Promise<Buffer | undefined> {
  const svg = Object.hasOwn(pictures, name) && pictures[name]
  if (!svg) return undefined
  if (name.endsWith('.svg')) return Buffer.from(svg)
  const fitTo =
    name === appIcon.name
      ? ({ mode: 'width', value: appIcon.width } as const)
      : ({ mode: 'zoom', value: dotsPerPixel } as const)
  const picture = new Resvg(svg, { fitTo, font: { loadSystemFonts: false } }).render().asPng()
  // Of the few colours that they have, such pictures are half as large, and there sooner on a slow line.
  return sharp(picture).png({ palette: true }).toBuffer()
}

/** Gives the app its pictures under /static/, and the shapes of the icons that its controls draw. */
export function pictureFiles(): Plugin {
  return {
    name: 'picture-files',

    resolveId: (id) => ([iconModule, kitIconModule].includes(id) ? `\0${id}` : undefined),

    load(id) {
      if (id === `\0${kitIconModule}`) return kitIconStyles()
      if (id !== `\0${iconModule}`) return undefined
      const shapes = Object.entries(iconNames).map(([name, icon]) => [name, iconShape(icon)])
      return `export default ${JSON.stringify(Object.fromEntries(shapes))}`
    },

    configureServer(server) {
      server.middlewares.use('/static', async (request, response, next) => {
        const name = (request.url ?? '').slice(1).replace(/\?.*/, '')
        const file = await pictureFile(name)
        if (!file) return next()
        response.setHeader('Content-Type', name.endsWith('.svg') ? 'image/svg+xml' : 'image/png')
        response.end(file)
      })
    },

    async writeBundle({ dir }) {
      for (const name of Object.keys(pictures)) {
        const path = join(dir ?? 'dist', 'static', name)
        await mkdir(dirname(path), { recursive: true })
        await writeFile(path, (await pictureFile(name)) ?? '')
      }
    },

    transformIndexHtml: (): HtmlTagDescriptor[] => [
      {
        tag: 'link',
        attrs: { rel: 'icon', type: 'image/svg+xml', href: '/static/app/logo.svg' },
        injectTo: 'head',
      },
      { tag: 'link', attrs: { rel: 'apple-touch-icon', href: '/static/app/logo.png' }, injectTo: 'head' },
      { tag: 'link', attrs: { rel: 'manifest', href: '/manifest.webmanifest' }, injectTo: 'head' },
    ],
  }
}
