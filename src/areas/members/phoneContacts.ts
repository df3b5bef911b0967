import { initialOf } from '@/app/format/initialOf'
import type { Contact } from '@/platform/contacts'
import { emitAppEvent, onAppEvent } from '@/platform/events'

/** A contact of the phone with one of his mobile numbers. */
export interface PhoneContact {
  name?: string
  phone: string
}

const CHOSEN = 'addressBookUpdate'

export const handContact = ({ name, phone }: PhoneContact) => emitAppEvent(CHOSEN, { name, phone })

/** Takes the contacts that the user chooses on the page for them. */
export const onContact = (take: (contact: PhoneContact) => void) =>
  onAppEvent(CHOSEN, (contact) => take(contact as PhoneContact))

const isMobile = (number: string) => /^1[3-9]\d{9}$/.test(number)

/** One entry for each mobile number of the mainland. */
export const withMobiles = (contacts: Contact[]): PhoneContact[] =>
  contacts.flatMap(({ name, numbers }) =>
    numbers
      .map((number) => number.replaceAll('+86', '').replace(/\D/g, ''))
      .filter(isMobile)
      .map((phone) => ({ name, phone })),
  )

const matches = ({ name = '', phone }: PhoneContact, keyword: string) =>
  phone.includes(keyword) || name.toUpperCase().includes(keyword.toUpperCase())

/** Those whom a search finds, under their initials: digits, then "#" for the nameless, then letters. */
export function byInitial(contacts: PhoneContact[], keyword = ''): [string, PhoneContact[]][] {
  const groups = new Map<string, PhoneContact[]>()
  for (const contact of contacts.filter((one) => matches(one, keyword))) {
    const initial = initialOf(contact.name)
    groups.set(initial, [...(groups.get(initial) ?? []), contact])
  }
  const place = (initial: string) => (/\d/.test(initial) ? initial : `:${initial}`)
  return [...groups].sort(([one], [other]) => (place(one) < place(other) ? -1 : 1))
}
