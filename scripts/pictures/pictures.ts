import type { ApplicationPicture } from '../../src/service/applications.ts'
import { approvals } from './tables/approvals.ts'
import { fileKinds, recordActions } from './tables/files.ts'
import { homes, records } from './tables/homes.ts'
import { ownPictures } from './tables/own.ts'
import { tabPictures } from './tables/tabs.ts'
import { libraries, workbench } from './tables/workbench.ts'

type PathOf<Address> = Address extends `/static/${infer Path}` ? Path : never

/** Every picture of the app as SVG, by its path under /static/; a name in .png is served as PNG. */
export const pictures: Record<string, string> & Record<PathOf<ApplicationPicture>, string> = {
  ...fileKinds,
  ...recordActions,
  ...homes,
  ...records,
  ...workbench,
  ...libraries,
  ...tabPictures,
  ...approvals,
  ...ownPictures,
}
