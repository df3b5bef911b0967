import type { Ref } from 'vue'

export interface SwipeRule {
  /** How many times further sideways than up or down a finger goes before it counts. */
  ratio: number
  /** Pixels to the right that open the drawer when the finger goes beyond them. */
  distance: number
}

/** Whether the finger's way so far opens the drawer, closes it, or says nothing. */
export function judgeSwipe({ ratio, distance }: SwipeRule, right: number, down: number): boolean | undefined {
  return Math.abs(right) > ratio * Math.abs(down) ? right > distance : undefined
}

/** Touch listeners that open and close the drawer; every move decides again. */
export function useDrawerSwipe(rule: SwipeRule, isOpen: Ref<boolean>) {
  let start: Touch | undefined

  return {
    touchstart: (event: TouchEvent) => (start = event.touches[0]),
    touchmove(event: TouchEvent) {
      const finger = event.touches[0]
      if (!start || !finger) return
      const { clientX, clientY } = start
      isOpen.value = judgeSwipe(rule, finger.clientX - clientX, finger.clientY - clientY) ?? isOpen.value
    },
    touchend: () => (start = undefined),
  }
}
