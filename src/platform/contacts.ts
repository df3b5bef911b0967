/** Somebody in the phone's own address book. */
export interface Contact {
  name?: string
  numbers: string[]
}

/** What browsers of phones offer; others have no access to contacts. */
interface ContactPicker {
  select: (
    properties: ('name' | 'tel')[],
    options: { multiple: boolean },
  ) => Promise<{ name?: string[]; tel?: string[] }[]>
}

export class NoContacts extends Error {
  override message = '当前浏览器不支持读取手机联系人，请直接输入手机号'
}

/** The contacts that the user lets the app see. Call it right after a tap: a browser asks him only then. */
export async function readContacts(): Promise<Contact[]> {
  const { contacts } = navigator as Navigator & { contacts?: ContactPicker }
  if (!contacts) throw new NoContacts()
  const chosen = await contacts.select(['name', 'tel'], { multiple: true })
  return chosen.map(({ name, tel = [] }) => ({ name: name?.[0], numbers: tel }))
}
