import { createApp, type Component } from 'vue'
import { openLayer } from './pageStack'

/** Shows a component over the whole app until it emits its answer with `done`; undefined is a refusal. */
export function askOver<Answer>(component: Component, props: Record<string, unknown> = {}) {
  const host = document.body.appendChild(document.createElement('div'))
  return new Promise<Answer | undefined>((resolve) => {
    const onDone = (answer?: Answer) => {
      dropLayer()
      app.unmount()
      host.remove()
      resolve(answer)
    }
    const dropLayer = openLayer(onDone)
    const app = createApp(component, { ...props, onDone })
    app.mount(host)
  })
}
