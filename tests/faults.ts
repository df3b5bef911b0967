import AxeBuilder from '@axe-core/playwright'
import type { Page } from '@playwright/test'

const rules = [
  'color-contrast',
  'button-name',
  'link-name',
  'image-alt',
  'label',
  'aria-dialog-name',
  'aria-toggle-field-name',
  'aria-required-children',
]

/** What can't be read in the sun, or has no name for whoever doesn't see it, on the page that is shown. */
export async function faultsOn(page: Page): Promise<string[]> {
  const { violations } = await new AxeBuilder({ page })
    .withRules(rules)
    // The control kit's own.
    .exclude('.van-toast')
    .exclude('.van-uploader__input')
    .analyze()
  return violations.flatMap(({ help, nodes }) =>
    nodes.map(({ html, any }) => `${help}: ${html.slice(0, 120)} ${any[0]?.message ?? ''}`),
  )
}
