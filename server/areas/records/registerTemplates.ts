/*
 * Declares the forms for labour and machinery ledgers and for the registers of sporadic work
 * beneath them. A register names its ledger through application, and a usage form also names its
 * register through parent. These links are plain titles, so renaming a template means changing the
 * strings that point to it.
 */
import { area, attachments, date, must, number, person, text } from '../forms/templates/fields'
import { template } from '../forms/templates/template'

/**
 * Shared by both registers, so a change here alters the two forms together.
 */
const header = [text('登记簿名称', must), text('联系人'), text('联系电话')]
/**
 * Closes both usage forms, after the fields that differ between machines and labour.
 */
const confirmation = [person('确认人'), text('联系方式'), area('备注'), attachments()]

/**
 * Unlike the register header, a ledger can't do without its contact person.
 */
const ledger = [text('台账名称', must), text('联系人', must), text('联系电话')]

/** The head of a ledger; saving one founds a ledger. */
export const ledgers = [
  template(44, '用工台账', ledger, { naming: ['台账名称'] }),
  template(45, '机械台账', ledger, { naming: ['台账名称'] }),
]

/** The registers of sporadic work; who may keep the ledgers may keep them. */
export const registers = [
  template(40, '零星机械', header, { application: '机械台账', naming: ['登记簿名称'] }),
  template(
    41,
    '零星机械-添加使用记录',
    [
      text('区域/部位', must),
      area('描述'),
      date('使用日期', must),
      text('机械名称'),
      number('用时', { ...must, unit: '小时' }),
      ...confirmation,
    ],
    { application: '机械台账', parent: '零星机械', naming: ['区域/部位'] },
  ),
  template(42, '零星人工', header, { application: '用工台账', naming: ['登记簿名称'] }),
  template(
    43,
    '零星人工-添加用工记录',
    [
      text('区域/部位', must),
      area('描述'),
      date('用工日期', must),
      number('人数', { unit: '人' }),
      number('工日', { ...must, unit: '工日' }),
      ...confirmation,
    ],
    { application: '用工台账', parent: '零星人工', naming: ['区域/部位'] },
  ),
]
