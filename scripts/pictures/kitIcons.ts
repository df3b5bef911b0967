import { iconNames, type IconName } from '../../src/components/icons/iconNames.ts'
import { iconShape } from './iconShape.ts'

/** The icons that the control kit draws by itself, each with its counterpart among the app's own. */
const counterparts: Record<string, IconName> = {
  arrow: 'right',
  'arrow-left': 'back',
  'arrow-up': 'up',
  'arrow-down': 'down',
  cross: 'close',
  clear: 'clear',
  close: 'clear',
  search: 'search',
  success: 'tick',
  plus: 'plus',
  minus: 'minus',
  circle: 'circle',
  edit: 'edit',
  photograph: 'camera',
  photo: 'picture',
  'photo-o': 'album',
  'photo-fail': 'picture',
  'delete-o': 'delete',
  wechat: 'wechat',
  'phone-o': 'mobile',
  lock: 'lock',
  'shield-o': 'shield',
  info: 'info',
  'warning-o': 'warning',
}

const svg = (content: string) =>
  `url("data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill-opacity="0">${content}</svg>`,
  )}")`

/** An empty picture stands on the line of the text; lowered, it stands in its middle. */
const rule = (name: string, picture: string) =>
  `.van-icon.van-icon-${name}::before{content:"";width:1em;height:1em;vertical-align:-.16em;background:currentColor;` +
  `-webkit-mask:${picture} center/contain}`

/** A full disc with the tick cut out. */
const checked =
  '<path fill="#000" fill-opacity="1" fill-rule="evenodd" d="M24 4a20 20 0 1 0 0 40a20 20 0 1 0 0-40zM21 33.500l15.500-15.500l-3-3L21 27.500l-6-6l-3 3z"/>'

/** Gives the control kit the app's icons, so that its own font of icons never has to be fetched. */
export const kitIconStyles = () =>
  [
    ...Object.entries(counterparts).map(([name, icon]) => rule(name, svg(iconShape(iconNames[icon])))),
    rule('checked', svg(checked)),
  ].join('\n')
