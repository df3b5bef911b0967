/*
 * Defines the form for labour features, passes changes of a feature's name on to the labour prices
 * that cite it, and writes the samples.
 */
import { day } from '../../../sample/writer'
import { renamedIn } from '../../forms/renamedIn'
import { area, attachments, later, must, text } from '../../forms/templates/fields'
import { template } from '../../forms/templates/template'
import { sampleLabour } from '../sampleLabour'

export const labourFeatures = template(
  9,
  '劳务特征库',
  [text('劳务名称', must), area('特征描述'), text('计量单位'), area('备注', later), attachments()],
  {
    ofCompany: true,
    naming: ['劳务名称'],
    afterChange: renamedIn('劳务名称', { title: '劳务单价', column: 'distinct_val', field: '劳务特征' }),
    // Keeps the order of sampleLabour, since the samples of labour prices find their row by
    // position.
    sample: (writer) =>
      sampleLabour.forEach(([name, feature, unit], number) =>
        writer.add('劳务特征库', day(20 + number), { 劳务名称: name, 特征描述: feature, 计量单位: unit }),
      ),
  },
)
