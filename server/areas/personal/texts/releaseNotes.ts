/**
 * Keeps the release notes as short tuples and expands them into records with ids when the module
 * loads. The order of the tuples carries meaning: ids are derived from it, and the version check
 * takes the first entry as the newest.
 */
interface ReleaseNote {
  id: number
  title: string
  createtime: string
  content: string
}

const list = (...lines: string[]) => `<ul>${lines.map((line) => `<li>${line}</li>`).join('')}</ul>`

/** The newest first. */
const versions: [title: string, createtime: string, content: string][] = [
  [
    '0.1.0',
    '2026-12-28',
    list('新增“我的邀请”：邀请同行注册，领取红包并提现', '可以查看并删除登录过的设备', '帮助中心按类别查找'),
  ],
  ['0.0.12', '2026-12-14', list('消息按企业和项目部分开显示', '关注的记录有新动态时会提醒')],
  ['0.0.11', '2026-11-30', list('企业网盘支持回收站和成员权限', '大文件断网后继续上传')],
  ['0.0.10', '2026-11-16', list('保证金可以退还和冲抵', '收支台账按类别汇总')],
  ['0.0.9', '2026-11-02', list('材料借还和领用自动计入库存', '采购订单按规则审批')],
  ['0.0.8', '2026-10-19', list('审批流程支持按条件分支', '审批记录可以导出')],
  ['0.0.7', '2026-10-05', list('任务可以关联日志、相册和表单记录')],
  ['0.0.6', '2026-09-21', list('工作日志增加日历', '提醒事项可以同步到手机日历')],
  ['0.0.5', '2026-09-07', list('点工和机械台账自动计算费用')],
  ['0.0.4', '2026-08-24', list('通讯录支持外部联系人', '按手机号批量添加成员')],
  ['0.0.3', '2026-08-10', list('电脑端扫码登录')],
  ['0.0.2', '2026-07-27', list('项目部台账支持附件标签和图片')],
  ['0.0.1', '2026-07-13', list('第一个版本：企业、项目部和合同台账')],
]

/**
 * Ids count down from the length: of 13 versions, 0.1.0 gets 13 and 0.0.1 gets 1. A new version
 * put on top therefore leaves the ids of the older ones unchanged.
 */
export const releaseNotes: ReleaseNote[] = versions.map(([title, createtime, content], index) => ({
  id: versions.length - index,
  title,
  createtime,
  content,
}))
