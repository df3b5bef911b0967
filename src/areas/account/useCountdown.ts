import { computed, onScopeDispose, reactive, ref, watch } from 'vue'
import { storageGet, storageSet } from '@/platform/storage'

const SECONDS = 60
const STORED = 'countdownEnds'
const ends = reactive<Record<string, number>>(storageGet<Record<string, number>>(STORED) || {})

/** Counts down a minute. It goes on when the page closes, and is the same everywhere under one key. */
export function useCountdown(key: string) {
  const now = ref(Date.now())
  let timer = 0

  const seconds = computed(() => {
    const left = Math.ceil(((ends[key] ?? 0) - now.value) / 1000)
    // A clock that was set back in the meantime doesn't prolong the wait.
    return left > 0 && left <= SECONDS ? left : 0
  })

  function tick() {
    now.value = Date.now()
    clearTimeout(timer)
    if (seconds.value) timer = window.setTimeout(tick, 1000)
  }
  watch(() => ends[key], tick, { immediate: true })
  onScopeDispose(() => clearTimeout(timer))

  function start() {
    ends[key] = Date.now() + SECONDS * 1000
    storageSet(STORED, ends)
  }

  return { seconds, start }
}
