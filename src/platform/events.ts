import { getCurrentScope, onScopeDispose } from 'vue'

type Listener = (payload?: unknown) => void
const listeners = new Map<string, Set<Listener>>()

/** Tells every listener in the app, whichever page it lives on. */
export function emitAppEvent(name: string, payload?: unknown) {
  for (const listener of [...(listeners.get(name) ?? [])]) listener(payload)
}

/** Listens until the component that asked is gone. */
export function onAppEvent(name: string, listener: Listener) {
  const known = listeners.get(name) ?? new Set()
  listeners.set(name, known.add(listener))
  if (getCurrentScope()) onScopeDispose(() => known.delete(listener))
}
