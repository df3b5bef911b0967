/*
 * Defines the templates that companies can start from and builds them once, when the module loads.
 * Small helpers describe the controls without ids; numbered then gives each control its ext_id,
 * and offered adds template ids, picture paths and the built-in group. The two exports are views
 * of the same result: a flat list with the full forms for lookup, and a grouped list without them
 * for display. Ids follow from position, so the order of the entries matters.
 */
import type {
  ApprovalControl,
  ControlSettings,
  ControlType,
} from '../../../../src/service/types/approvalControl'
import type { ApprovalTemplate, TemplateGroup } from '../../../../src/service/types/approvalTemplate'
import { iconOf } from './icons'
import { OTHERS } from './template'

/**
 * A control before its place in a form is known; numbered adds the missing ext_id.
 */
type Control = Omit<ApprovalControl, 'ext_id'>

/**
 * The settings come after the defaults and replace them: passing choice changes the hint but
 * leaves the control optional and printed.
 */
const control = (type: ControlType, name: string, settings: Partial<ControlSettings> = {}): Control => ({
  name,
  type,
  content: [{ hint: '请输入', is_required: 0, is_print: 1, ...settings }],
})
/**
 * Sets is_required before the given settings, so these could still turn it off.
 */
const needed = (type: ControlType, name: string, settings: Partial<ControlSettings> = {}) =>
  control(type, name, { is_required: 1, ...settings })

const choice = { hint: '请选择' }
const options = (...option: string[]) => ({ ...choice, option })
/**
 * The const assertion keeps '1' as a literal type; without it the property would widen to string.
 */
const several = { ...choice, select_type: '1' } as const

/**
 * Numbers controls from 1 in their order. A formula refers to these numbers: in the payment form
 * id_2 is the contract amount and id_3 the amount already paid, so 'id_2,-,id_3' is the rest to
 * pay. Adding a control in front of them means changing the formula too. The spread makes a new
 * object for each form, which lets forms share a control.
 */
const numbered = (controls: Control[]): ApprovalControl[] =>
  controls.map((each, place) => ({ ...each, ext_id: place + 1 }))
/**
 * The columns of a detail table are numbered from 1 on their own, apart from the form around it.
 */
const rows = (name: string, ...childs: Control[]) => control('detail', name, { childs: numbered(childs) })

/**
 * Shared by several forms at different places: 5 in the expense form and 8 in the payment form.
 * The number is set on a copy, so they don't disturb each other.
 */
const files = control('attachment', '附件')
const reason = needed('mtext', '事由')

/**
 * The picture type is taken from iconOf, so a picture that isn't in its list fails to compile.
 */
interface Group {
  name: string
  templates: [name: string, picture: Parameters<typeof iconOf>[0], controls: Control[]][]
}

/**
 * The order decides the ids of groups and templates, so an entry put in the middle shifts those
 * after it. The sample data finds templates by name, so the names have to stay unique and a
 * renamed one must be changed there too.
 */
const groups: Group[] = [
  {
    name: '财务',
    templates: [
      [
        '费用报销',
        'expense',
        [
          needed('radio', '费用类别', options('差旅费', '招待费', '办公费', '交通费', '其他')),
          rows(
            '费用明细',
            needed('text', '费用项目'),
            needed('money', '金额'),
            control('date', '发生日期', choice),
          ),
          needed('money', '报销总额'),
          control('mtext', '说明'),
          files,
        ],
      ],
      [
        '付款申请',
        'payment',
        [
          needed('text', '收款单位'),
          needed('money', '合同金额'),
          needed('money', '已付金额'),
          control('formula', '未付金额', { hint: '自动计算结果', formula: 'id_2,-,id_3' }),
          needed('money', '本次付款'),
          needed('date', '付款日期', choice),
          control('apply', '关联申请单', { select_type: 1, option: [] }),
          files,
        ],
      ],
      [
        '备用金借款',
        'loan',
        [
          needed('money', '借款金额'),
          reason,
          needed('date', '预计归还日期', choice),
          control('phone', '联系电话'),
        ],
      ],
      [
        '开票申请',
        'invoice',
        [
          needed('text', '开票单位'),
          needed('radio', '发票类型', options('增值税专用发票', '增值税普通发票')),
          needed('money', '开票金额'),
          files,
        ],
      ],
    ],
  },
  {
    name: '行政',
    templates: [
      [
        '用章申请',
        'seal',
        [
          needed('select', '印章', options('公章', '合同专用章', '项目部章', '法人章')),
          needed('text', '文件名称'),
          needed('number', '份数'),
          control('section', '经办部门', several),
          files,
        ],
      ],
      [
        '用车申请',
        'car',
        [
          needed('datetime', '用车时间', choice),
          needed('text', '目的地'),
          control('member', '同行人员', several),
          reason,
        ],
      ],
      [
        '合同会签',
        'contract',
        [needed('text', '合同名称'), needed('text', '对方单位'), needed('money', '合同金额'), files],
      ],
    ],
  },
  {
    name: '人事',
    templates: [
      [
        '请假',
        'leave',
        [
          needed('radio', '请假类型', options('事假', '病假', '年假', '调休', '婚假')),
          needed('datetime', '开始时间', choice),
          needed('datetime', '结束时间', choice),
          needed('number', '天数'),
          reason,
          control('member', '工作交接人', { ...choice, select_type: '2' }),
        ],
      ],
      ['加班', 'overtime', [needed('date', '加班日期', choice), needed('number', '小时数'), reason]],
      ['外出', 'outing', [needed('datetime', '外出时间', choice), needed('text', '地点'), reason]],
      [
        '出差',
        'trip',
        [
          needed('text', '目的地'),
          needed('date', '出发日期', choice),
          needed('date', '返回日期', choice),
          control('money', '预计费用'),
          reason,
        ],
      ],
      [
        '离职',
        'resign',
        [needed('date', '最后工作日', choice), needed('section', '所在部门', choice), reason],
      ],
    ],
  },
  {
    name: '物资',
    templates: [
      [
        '采购申请',
        'purchase',
        [
          control('explain', '说明文字', { hint: '五万元以上的采购请附三家报价。' }),
          rows(
            '采购明细',
            needed('text', '物料名称'),
            control('text', '规格型号'),
            needed('number', '数量'),
            control('money', '预估单价'),
          ),
          needed('money', '预算金额'),
          needed('date', '到货日期', choice),
          files,
        ],
      ],
      [
        '设备维修',
        'repair',
        [needed('text', '设备名称'), needed('mtext', '故障情况'), control('money', '预计费用'), files],
      ],
    ],
  },
]

/** What the service brings along has ids below the first that it gives. */
const FIRST_GROUP = 701
/**
 * The first template gets 801, the second 802, counting on across the groups.
 */
const FIRST_TEMPLATE = 801

/**
 * Raised by one for each template while offered is built. That happens once on loading, so the ids
 * are the same after each start as long as the list is unchanged.
 */
let nextTemplate = FIRST_TEMPLATE

const offered = groups.map((group) => ({
  name: group.name,
  templates: group.templates.map(([name, picture, controls]): ApprovalTemplate => ({
    id: nextTemplate++,
    name,
    image: iconOf(picture),
    status: 1,
    // A copy begins outside the company's own groups.
    template_group_id: OTHERS.id,
    template_group_name: OTHERS.name,
    label_list: numbered(controls),
  })),
}))

/** Offered to every company as a start for its own. */
export const recommendedTemplates: ApprovalTemplate[] = offered.flatMap(({ templates }) => templates)

/**
 * Carries just what a list shows; the controls are left out and come from templateInfo by id.
 * Group ids count up from 701, and rule_status is fixed at 1 because these templates have no
 * stored rules to look up.
 */
export const recommendedGroups: TemplateGroup[] = offered.map(({ name, templates }, place) => ({
  id: FIRST_GROUP + place,
  name,
  template: templates.map(({ id, name, image, status }) => ({ id, name, image, status, rule_status: 1 })),
}))
