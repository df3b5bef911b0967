import { inject, onScopeDispose, provide, type InjectionKey } from 'vue'

type IsReady = () => boolean
const formFiles: InjectionKey<Set<IsReady>> = Symbol('files of a form')

/**
 * For a form that is sent: whether all files that its controls hold have arrived. If not, the user is told.
 *
 *     const { isReady } = useFormFiles()
 *     const submit = () => isReady() && save($api.examineAdd, …)
 */
export function useFormFiles() {
  const controls = new Set<IsReady>()
  provide(formFiles, controls)
  return { isReady: () => [...controls].every((isDone) => isDone()) }
}

/** For a control that sends files. */
export function joinFormFiles(isReady: IsReady) {
  const controls = inject(formFiles, undefined)
  controls?.add(isReady)
  onScopeDispose(() => controls?.delete(isReady))
}
