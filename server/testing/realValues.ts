/*
 * Answers an operation's questions for parameters without any request: a name in a fixed table
 * gets its usual value, any other the id of the record being tried. The first such id sets
 * `usesRecord`, and `eachRecord` in anyCall.ts stops after one record if it stays false.
 */
import { templateOf } from '../areas/forms/templates'
import { Params } from '../core/params'

const TITLE = '供应合同'
const field = { type: '输入框', title: '合同名称', value: '改' }

/** Gives an operation whatever it asks for: the place, usual values, and one record's id for everything else. */
export class RealValues extends Params {
  usesRecord = false
  private readonly known: Record<string, string>

  constructor(
    place: { company_id: number; project_id: number },
    private readonly record: number,
    others: Record<string, string> = {},
  ) {
    super()
    // `others` comes last and so replaces usual values.
    this.known = {
      company_id: String(place.company_id),
      project_id: String(place.project_id),
      password: 'sample',
      title: TITLE,
      form_id: String(templateOf(TITLE).id),
      data_object: JSON.stringify([field]),
      save_data: JSON.stringify([{ ext4: '改' }]),
      name: 'name',
      field: 'ext4',
      value: '改',
      type: '1',
      keyword: '',
      keywords: '',
      page: '1',
      pagesize: '',
      page_size: '',
      ...others,
    }
  }

  /**
   * Unlike `sent`, this leaves `usesRecord` alone.
   */
  override has(name: string): boolean {
    return name in this.known
  }

  override sent(name: string): string {
    if (name in this.known) return this.known[name]!
    this.usesRecord = true
    return String(this.record)
  }
}
