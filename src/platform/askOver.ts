import { createApp, type Component } from 'vue'

/** Shows a component over the whole app until it emits its answer with `done`; undefined is a refusal. */
export function askOver<Answer>(component: Component, props: Record<string, unknown> = {}) {
  const host = document.body.appendChild(document.createElement('div'))
  return new Promise<Answer | undefined>((resolve) => {
    const onDone = (answer?: Answer) => {
      app.unmount()
      host.remove()
      resolve(answer)
    }
    const app = createApp(component, { ...props, onDone })
    app.mount(host)
  })
}
