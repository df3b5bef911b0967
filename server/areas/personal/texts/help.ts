/**
 * Holds the help centre's articles as nested literals and turns them into numbered categories
 * once, when the module loads. The texts are written without ids; the final map derives the
 * category ids from position and the article ids from one counter that runs on across categories.
 * Numbered instructions pass through steps to become HTML, while single paragraphs are written as
 * HTML directly.
 */
interface Article {
  id: number
  title: string
  content: string
}

interface Category {
  id: number
  name: string
  icon: string
  list: Article[]
}

/**
 * The lines go into the markup unescaped, so a literal angle bracket or ampersand in a line has to
 * be written as an entity.
 */
const steps = (...lines: string[]) => `<ol>${lines.map((line) => `<li>${line}</li>`).join('')}</ol>`

/**
 * Order matters here: it is both the order shown and the source of the ids. Adding an article in
 * the middle shifts the ids of those after it, in later categories too.
 */
const texts: { name: string; icon: string; articles: [title: string, content: string][] }[] = [
  {
    name: '新手入门',
    icon: 'start',
    articles: [
      [
        '怎样创建或加入企业',
        steps(
          '打开“个人中心”，点“管理身份”。',
          '点“创建新企业”填写名称；或点“加入已有企业”，输入企业编号和超管手机号。',
          '申请加入后，等企业管理员同意即可进入。',
        ),
      ],
      [
        '怎样切换企业和项目部',
        steps('在首页点左上角的企业或项目部名称。', '在左侧选择企业，再点要进入的企业或项目部。'),
      ],
      [
        '怎样在电脑上登录',
        steps(
          '在电脑端打开登录页面，屏幕上会显示二维码。',
          '在手机首页打开左侧栏，点“扫一扫”。',
          '在手机上点“登录”确认。',
        ),
      ],
    ],
  },
  {
    name: '项目部',
    icon: 'project',
    articles: [
      [
        '怎样添加项目部成员',
        steps('进入项目部首页的“团队”。', '点右上角的加号，选择企业成员。', '只有项目部的管理员可以添加。'),
      ],
      [
        '看不到某个应用怎么办',
        '<p>应用由管理员分配权限。请联系企业或项目部的管理员，在应用设置中把你加为成员。</p>',
      ],
      [
        '上传的图片会占用多少流量',
        '<p>图片上传前会自动压缩。信号不好时上传会等待，恢复后继续，不需要重新选择。</p>',
      ],
    ],
  },
  {
    name: '审批',
    icon: 'approval',
    articles: [
      [
        '怎样发起审批',
        steps('在首页打开“审批”。', '选择模板并填写内容。', '提交后可以在“我发起的”中查看进度。'),
      ],
      ['提交后发现填错了', '<p>在审批人处理之前，打开这条申请，点“撤销”，修改后重新提交。</p>'],
    ],
  },
  {
    name: '账号安全',
    icon: 'account',
    articles: [
      [
        '怎样更换手机号',
        steps(
          '打开“个人中心”，点“修改信息”，再点“绑定手机号”。',
          '输入新手机号和收到的验证码。',
          '更换后所有设备都会退出，请用新手机号重新登录。',
        ),
      ],
      [
        '忘记密码怎么办',
        '<p>在登录页点“忘记密码”，用手机验证码设置新密码。受邀注册的账号也这样设置自己的密码。</p>',
      ],
      [
        '手机丢了怎么办',
        '<p>在另一台手机上登录，打开“账号与安全”的“登录设备管理”，删除丢失的手机。它会立即退出登录。</p>',
      ],
    ],
  },
  {
    name: '邀请与提现',
    icon: 'reward',
    articles: [
      [
        '怎样邀请别人注册',
        steps(
          '打开“我的资产”，点“推荐赚现金”。',
          '选一张海报，点“立即邀请”发给对方。',
          '对方扫码注册并加入企业后，在“我的邀请”中领取红包。',
        ),
      ],
      [
        '提现多久到账',
        '<p>提交后由平台审核。在“我的资产”的“提现明细”中可以查看结果；没有通过的金额会退回可提现余额。</p>',
      ],
    ],
  },
]

/**
 * Declared outside the map so that numbering doesn't restart per category: the first category gets
 * 1 to 3, the second 4 to 6, and the last ends at 13.
 */
let articles = 0

/**
 * The articles of an entry are renamed to list on the way in; otherwise they would hide the
 * counter that the inner map increments.
 */
export const helpCategories: Category[] = texts.map(({ name, icon, articles: list }, index) => ({
  id: index + 1,
  name,
  icon: `/static/help/${icon}.svg`,
  list: list.map(([title, content]) => ({ id: ++articles, title, content })),
}))
