/*
 * Reads, saves, switches and deletes the application forms of a company. Reading also covers the
 * recommended templates, which live in memory and are searched before the database. Each change
 * first makes sure that the caller manages the company owning the template. Controls are kept as
 * JSON text, written from what controlsIn returns and parsed again on reading.
 */
import type { ApprovalTemplate } from '../../../../src/service/types/approvalTemplate'
import { companyOf } from '../../../core/access'
import { replacing, stateOf } from '../../../core/changes'
import type { Family } from '../../../core/family'
import { nextId } from '../../../core/ids'
import { done, refuse } from '../../../core/reply'
import { approvalPlaceOf, requireManager } from '../access'
import { controlsIn } from '../controls'
import { icons } from './icons'
import { recommendedTemplates } from './recommended'
import { companyOfTemplate, managedTemplate, templateTable, templateWith } from './template'

/** The forms that a company designs for its applications. */
export const approvalTemplatesFamily: Family = {
  tables: templateTable,
  operations: {
    getTemplateImg: () => icons,

    templateInfo: (call) => {
      const id = call.params.id('template_id')
      const recommended = recommendedTemplates.find((template) => template.id === id)
      // Recommended templates belong to no company, so the company check is passed over, and 0
      // stands in for a time of change.
      if (recommended) return { ...recommended, updatetime: 0 }
      // The company id serves the check below and is left out of the answer; label_list is taken
      // out to be parsed.
      const { company_id, label_list, ...template } =
        templateWith(call.db, id) ?? refuse('模板不存在或已删除')
      companyOf(call, company_id)
      return {
        ...template,
        label_list: JSON.parse(label_list) as ApprovalTemplate['label_list'],
        updatetime: stateOf(call.db, id),
      }
    },

    createTemplate: (call) => {
      const { db, params } = call
      const { companyId } = requireManager(approvalPlaceOf(call, params.id('company_id')))
      // A template_id means an edit. Without one, an id from lostSave turns a repeated save into
      // an update of the row already written; if neither is there, a new template is created.
      const known = params.id('template_id') || call.lostSave?.id
      const id = known || nextId(db)
      // Being manager of the company in the request isn't enough, as the id could name a template
      // of another one. An unknown id gives 0 here and is refused as well.
      if (known && companyOfTemplate(db, known) !== companyId) refuse('模板不存在或已删除')
      const name = params.required('name', '请填写模板名称')
      const image = params.required('image', '请选择模板图标')
      const groupId = params.id('template_group_id')
      const group = 'select 1 from approval_groups where id = ? and company_id = ?'
      // Group 0 means no group and needs no lookup. Any other must exist in the same company.
      if (groupId && !db.get(group, groupId, companyId)) refuse('请选择模板分组')
      const controls = JSON.stringify(controlsIn(params.json('label_arr')))
      if (known) {
        // Called before the update, while the row still holds its old values; templateDel keeps
        // the same order. The update leaves status and sort alone, so an edited template stays
        // paused and in its place.
        replacing(call, known)
        db.run(
          'update approval_templates set name = ?, image = ?, group_id = ?, label_list = ? where id = ?',
          name,
          image,
          groupId,
          controls,
          known,
        )
      } else {
        // A new template goes behind the last of its company, whatever its group. Status isn't
        // named, so the table's default of 1 applies.
        db.run(
          `insert into approval_templates (id, company_id, group_id, name, image, label_list, sort)
           values (?1, ?2, ?3, ?4, ?5, ?6,
             (select coalesce(max(sort), -1) + 1 from approval_templates where company_id = ?2))`,
          id,
          companyId,
          groupId,
          name,
          image,
          controls,
        )
      }
      return done('保存成功', { id })
    },

    templateOperation: (call) => {
      // Any number other than 0 becomes 1, so the column holds just these two values.
      const status = call.params.number('status') ? 1 : 0
      // managedTemplate is evaluated as an argument before the statement runs, so its refusal
      // prevents the update.
      call.db.run(
        'update approval_templates set status = ? where id = ?',
        status,
        managedTemplate(call, call.params.id('template_id')),
      )
      return done(status ? '已启用' : '已停用')
    },

    templateDel: (call) => {
      const id = managedTemplate(call, call.params.id('template_id'))
      replacing(call, id)
      call.db.run('delete from approval_templates where id = ?', id)
      return done('删除成功')
    },
  },
}
