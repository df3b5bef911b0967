import { createApp, watch, type Component } from 'vue'
import { openLayer, topPage } from './pageStack'

/**
 * Shows a component over the whole app until it emits its answer with `done`. Undefined is a refusal, which is
 * also what a change of the page below means, and the end of what it was about.
 */
export function askOver<Answer>(
  component: Component,
  props: Record<string, unknown> = {},
  until?: Promise<unknown>,
) {
  const host = document.body.appendChild(document.createElement('div'))
  return new Promise<Answer | undefined>((resolve) => {
    const onDone = (answer?: Answer) => {
      dropLayer()
      stopWatching()
      app.unmount()
      host.remove()
      resolve(answer)
    }
    const dropLayer = openLayer(onDone, { isDraft: props.isDraft === true })
    const stopWatching = watch(topPage, () => onDone(), { flush: 'sync' })
    const app = createApp(component, { ...props, onDone })
    app.mount(host)
    until?.then(() => onDone())
  })
}
