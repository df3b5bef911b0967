import { shallowRef } from 'vue'

/** A save whose answer is awaited: meanwhile the app is covered, so that nothing is typed that isn't in it. */
export interface SaveUnderWay {
  answered: Promise<unknown>
  /** Uncovers the app for a user who doesn't wait any longer; his save counts as one whose answer got lost. */
  goWithout: (go: () => void) => void
}

export const saveUnderWay = shallowRef<SaveUnderWay>()
/** How many there have been. */
export let savesSent = 0
let isLetGo = false

/** The user has been asked already whether he wants to leave. */
export const mayLeave = () => isLetGo

/** Covers the app until the answer is there; false when the user has gone without it. */
export async function coverUntil<Reply>(answered: Promise<Reply>): Promise<Reply | false> {
  savesSent++
  let save!: SaveUnderWay
  const given = new Promise<false>((resolve) => {
    const goWithout = (go: () => void) => {
      resolve(false)
      end()
      isLetGo = true
      go()
      isLetGo = false
    }
    save = saveUnderWay.value = { answered, goWithout }
  })
  function end() {
    if (saveUnderWay.value === save) saveUnderWay.value = undefined
  }
  try {
    return await Promise.race([answered, given])
  } finally {
    end()
  }
}
