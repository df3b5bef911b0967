/** A part of the project boards, which a member sees or doesn't. */
export interface BoardItem {
  name: string
  select: boolean
}

/** A board: income, expenditure, visas or invoices, in this order. */
export interface BoardGroup extends BoardItem {
  list: BoardItem[]
}
