import { colour, disc, filledIcon, icon, tile } from './drawing.ts'
import { iconShape } from './iconShape.ts'
import { figure, page, sign } from './ownShapes.ts'
import { emptyFolder, emptyList, loading } from './scenes.ts'

type Drawing = (shape: string) => string

const { accent, money, danger, expense, time, materials, mark, text, second, quiet, off, light } = colour

const inColour =
  (ink: string): Drawing =>
  (shape) =>
    icon(shape, ink)

/** Pictures of one folder, each with the name of its icon in the set or with a shape of its own. */
function folder(path: string, draw: Drawing, shapes: Record<string, string>) {
  return Object.fromEntries(
    Object.entries(shapes).map(([name, shape]) => [
      `${path}/${name}.png`,
      draw(shape.startsWith('<') ? shape : iconShape(shape)),
    ]),
  )
}

const fileKinds = {
  ...folder('image/form', inColour(accent), {
    word: 'file-word',
    html: page('M20 23L16 27L20 31M28 23L32 27L28 31'),
    js: 'file-code',
    json: 'file-code',
    formData: 'file-hash',
    cad: page('M17 33V20L31 33H17Z'),
    dwg: page('M17 33V20L31 33H17Z'),
    ps: page('M17 20H26V29H17V20ZM22 25H31V34H22V25Z'),
    yun: 'cloud-storage',
    cxjz: 'refresh',
  }),
  ...folder('image/form', inColour(money), {
    excel: 'file-excel',
    img: 'picture',
    image: 'picture',
    dui2: 'check-one',
  }),
  ...folder('image/form', inColour(danger), { pdf: 'file-pdf' }),
  ...folder('image/form', inColour(time), {
    ppt: page('M20 34V20H25C27.2 20 29 21.8 29 24C29 26.2 27.2 28 25 28H20'),
    video: page('M20 20L30 27L20 34V20Z'),
    mp4: page('M20 20L30 27L20 34V20Z'),
    mp3: 'file-music',
    folder: 'folder-close',
  }),
  ...folder('image/form', inColour(second), {
    txt: 'file-txt',
    file: 'notes',
    zip: page('M24 18V20M24 24V26M21 30H27V35H21V30Z'),
    rar: page('M24 18V20M24 24V26M21 30H27V35H21V30Z'),
  }),
}

const recordActions = {
  ...folder('image/form', inColour(accent), {
    edit: 'edit',
    send: 'send',
    follow: 'star',
    record: 'history',
    share: 'share-two',
  }),
  ...folder('image/form', (shape) => filledIcon(shape, mark), { follow2: 'star' }),
  ...folder('image/form', inColour(off), {
    edit1: 'edit',
    send1: 'send',
    follow1: 'star',
    record1: 'history',
    share1: 'share-two',
  }),
}

const homes = {
  ...folder('image', inColour(text), {
    kefu: 'headset-one',
    bangzhu: 'help',
    bangzhubeifen: 'scan-code',
    'wod-icon': 'user',
    head1: 'headset-one',
    head2: 'help',
    head3: 'scan-code',
    head4: 'user',
    shouy: 'menu-unfold-one',
    'sous-w': 'search',
    xinxi2: 'remind',
    huisouz: 'delete',
    filter: 'setting-config',
    dian: 'more',
  }),
  ...folder('image', inColour(second), { qiehuan2: 'switch' }),
  ...folder('image', inColour(light), { paixu: 'sort-two', chuangjian: 'add-one' }),
  ...folder('image', inColour(colour.chat), { weix: 'wechat' }),
  ...folder('image', inColour(accent), {
    'jia1-icon': 'add-one',
    admin: 'setting-two',
    guanli: 'setting-two',
    appamin: 'all-application',
    appguanli: 'all-application',
    department: 'building-three',
  }),
  ...folder('image', inColour(time), { notice4: 'volume-notice' }),
  ...folder('image', inColour(second), { reuse: 'delete', del: 'delete' }),
  ...folder('image', (shape) => tile(shape, accent, colour.softAccent), {
    bumen: 'branch-one',
    'Icon-2': 'building-three',
    my: 'building-three',
  }),
}

const records = {
  ...folder('image', inColour(accent), {
    task: 'transaction',
    renwu: 'transaction',
    icon15: 'seal',
    report: 'data-file',
    ssp1: 'camera',
    'wend-icon': 'document-folder',
    file: 'folder-close',
  }),
  ...folder('image', inColour(time), { tz: 'remind', gg: 'volume-notice', txsx: 'alarm-clock' }),
  ...folder('image', inColour(money), { wdrz: 'notebook-one', shou: 'income' }),
  ...folder('image', inColour(expense), { zhi: 'expenses' }),
  ...folder('image', inColour(off), { 'top-up1': 'pushpin' }),
  ...folder('image', (shape) => filledIcon(shape, accent), { 'top-up2': 'pushpin' }),
}

const workbench = {
  // papers of the project
  ...folder('image/workbench', inColour(accent), {
    gcgk: 'building-one',
    sght: 'agreement',
    tzzhs: 'doc-search',
    sgfa: 'road-cone',
    sfw: 'mail',
    sjbgd: 'file-editing',
    zld: 'file-tips',
    lxd: 'comments',
    qzd: 'seal',
    jszl: 'file-cabinet',
    xdjgt: 'modify',
  }),
  // money, and what is settled
  ...folder('image/workbench', inColour(money), {
    sfd: 'file-success',
    gcbx: 'protect',
    gckbs: 'financing-two',
    bzjyj: 'deposit',
    sfp: 'ticket-one',
    kfp: 'bill',
    szmx: 'wallet',
  }),
  // people, machines and their time
  ...folder('image/workbench', inColour(time), {
    ygtz: 'worker',
    lxrg: 'helmet-one',
    jxtz: 'engineering-vehicle',
    lxjx: 'electric-drill',
    qyrz: 'notebook-one',
    gqqz: 'schedule',
  }),
  // materials
  ...folder('image/workbench', inColour(materials), {
    tzcl: 'chart-histogram-one',
    xjbj: 'balance-two',
    gyht: 'transaction-order',
    cgdd: 'shopping-cart',
    kc: 'box',
    jygh: 'exchange-four',
    ly: 'delivery',
    ylxx: 'cube-three',
  }),
  ...folder('image/workbench', inColour(quiet), { ycgn: 'preview-close-one' }),
}

const libraries = {
  ...folder('maintain', inColour(accent), { gys: 'shop' }),
  ...folder('maintain', inColour(materials), { cailiao: 'cube-three' }),
  ...folder('maintain', inColour(time), { lwtz: 'worker' }),
  ...folder('maintain', inColour(money), { cldj: 'tag-one', lwdj: 'paper-money' }),
  ...folder('image', inColour(accent), { sebei: 'electric-drill' }),
  ...folder('image', inColour(materials), { yuliao: 'recycling' }),
}

/** A tab's picture, and the one of the chosen tab. */
const tabs: [string, string, string][] = [
  ['coop', 'coop2', 'comments'],
  ['team', 'team2', 'peoples'],
  ['work', 'work2', 'all-application'],
  ['yunp', 'yunp', 'cloud-storage'],
  ['order2', 'iconss', 'database-point'],
  ['iconindex2', 'iconindex', 'message'],
  ['classification2', 'iconmy', 'address-book'],
  ['my2', 'my2', 'data-screen'],
  ['shour1', 'shour2', 'income'],
  ['zhuc1', 'zhuc2', 'expenses'],
  ['qianz1', 'qianz2', 'seal'],
  ['fap1', 'fap2', 'bill'],
  ['income', 'income1', 'income'],
  ['expenditure', 'expenditure1', 'expenses'],
  ['visa', 'visa1', 'seal'],
  ['ticket', 'ticket1', 'bill'],
]

const tabPictures = Object.fromEntries(
  tabs.flatMap(([plain, chosen, shape]) => [
    [`tabbar/${chosen}.png`, icon(iconShape(shape), accent)],
    [`tabbar/${plain}.png`, icon(iconShape(shape), quiet)],
  ]),
)

const approvals = {
  ...folder('approve/kj', inColour(accent), {
    wenb: 'text',
    dhwenb: 'align-text-left-one',
    number: 'hashtag-key',
    jine: 'finance',
    gongs: 'calculator',
    dayoy: 'calendar',
    time: 'time',
    danxuan: 'radio-two',
    duoxuan: 'check-correct',
    chengy: 'user',
    bumgl: 'branch-one',
    fujian: 'paperclip',
    guanlqd: 'link-two',
    mingx: 'list-view',
    shuimwz: 'info',
    phonen: 'iphone',
  }),
  ...folder('approve/jsq', inColour(text), {
    ...Object.fromEntries(
      ['zero', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight', 'nine'].map((word, value) => [
        value,
        figure(word),
      ]),
    ),
    dian: sign('M24 35V35.1'),
    zuo: sign('M28 9C20 17 20 31 28 39'),
    you: sign('M20 9C28 17 28 31 20 39'),
  }),
  ...folder('approve/jsq', inColour(accent), {
    per: 'percentage',
    jia: 'plus',
    jian: 'minus',
    cheng: 'close',
    chu: sign('M10 24H38M24 12V12.1M24 36V36.1'),
  }),
  ...folder('approve/jsq', inColour(danger), {
    shanchu: 'delete-two',
    ac: sign('M8 34L15 14L22 34M10.5 28H19.500M40 18C36 12 27 14 27 24C27 34 36 36 40 30'),
  }),
  ...folder('approve/template', inColour(accent), {
    general: 'notes',
    contract: 'agreement',
    seal: 'seal',
    trip: 'luggage',
    outing: 'local-two',
    car: 'car',
    document: 'mail',
  }),
  ...folder('approve/template', inColour(money), {
    expense: 'financing-two',
    payment: 'bank-card',
    invoice: 'bill',
    wage: 'wallet',
    loan: 'financing-one',
  }),
  ...folder('approve/template', inColour(time), {
    leave: 'calendar',
    overtime: 'time',
    attendance: 'fingerprint',
    recruit: 'people-plus',
    transfer: 'switch',
    resign: 'logout',
  }),
  ...folder('approve/template', inColour(materials), {
    purchase: 'shopping-cart',
    materials: 'cube-three',
    issue: 'delivery',
    repair: 'tool',
    machine: 'engineering-vehicle',
  }),
}

/** Pictures without a set name: the app's own mark, stand-ins for missing pictures, and quiet states. */
const ownPictures = {
  'app/logo.svg': tile(iconShape('building-one'), light, accent),
  'app/logo.png': tile(iconShape('building-one'), light, accent, 0),
  'app/company.svg': tile(iconShape('building-one'), accent, colour.softAccent),
  'app/project.svg': tile(iconShape('building-three'), accent, colour.softAccent),
  'app/avatar.svg': disc(iconShape('user'), colour.faint, '#edf1f7'),
  'app/empty.svg': emptyList,
  'app/loading.svg': loading,
  'app/computer.svg': icon(iconShape('computer'), accent),
}

export const pictures: Record<string, string> = {
  ...fileKinds,
  ...recordActions,
  ...homes,
  ...records,
  ...workbench,
  ...libraries,
  ...tabPictures,
  ...approvals,
  ...ownPictures,
  'image/null.png': emptyFolder,
  'image/qvbank_null.png': emptyFolder,
  'project/step.png': icon(iconShape('arrow-right'), off),
  'project/step1.png': icon(iconShape('arrow-right'), accent),
}
