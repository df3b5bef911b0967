import { onBeforeUpdate, shallowRef, useSlots, type FunctionalComponent } from 'vue'

/**
 * The slot for a row, as a component, for a block that hands it on to a `ListVue`. A `<slot>` there would count as a new
 * one, and draw all rows anew, whenever anything in the block changes.
 */
export function useRowSlot<Scope extends object>(name: string): FunctionalComponent<Scope> {
  const slots = useSlots()
  const draw = shallowRef(slots[name])
  onBeforeUpdate(() => (draw.value = slots[name]))

  const RowSlot: FunctionalComponent<Scope> = (scope) => draw.value?.(scope)
  RowSlot.inheritAttrs = false
  return RowSlot
}
