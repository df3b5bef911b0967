/*
 * Lists pictures under their full path and extension, without folder(), because nearly each has
 * its own way of being drawn. Values come from tile(), disc() and icon(), or are finished scenes
 * taken over as they are. One scene may serve several paths, as emptyFolder does.
 */
import { colour, disc, icon, tile } from '../drawing.ts'
import { iconShape } from '../iconShape.ts'
import { computer, download, emptyFolder, emptyList, loading } from '../scenes.ts'

const { accent, softAccent, faint, light, off } = colour
/**
 * Looked up once and used for the logo and the company picture, which differ in their colours: the
 * logo has light on accent, the company accent on softAccent.
 */
const company = iconShape('building-one')
const project = iconShape('building-three')
/**
 * Both step pictures use this arrow, so they differ in nothing but colour.
 */
const arrow = iconShape('arrow-right')

/** The app's own mark, stand-ins for missing pictures, and quiet states. */
export const ownPictures = {
  'app/logo.svg': tile(company, light, accent),
  // A phone's home screen rounds the corners itself.
  'app/logo.png': tile(company, light, accent, 0),
  'app/company.svg': tile(company, accent, softAccent),
  'app/project.svg': tile(project, accent, softAccent),
  'app/avatar.svg': disc(iconShape('people'), faint, '#e9eef6'),
  'app/empty.svg': emptyList,
  'app/loading.svg': loading,
  'app/computer.svg': computer,
  'app/download.svg': download,
  'help/start.svg': tile(iconShape('flag'), accent, softAccent),
  'help/project.svg': tile(project, accent, softAccent),
  'help/approval.svg': tile(iconShape('seal'), accent, softAccent),
  'help/account.svg': tile(iconShape('protect'), accent, softAccent),
  'help/reward.svg': tile(iconShape('wallet'), accent, softAccent),
  'image/null.png': emptyFolder,
  'image/qvbank_null.png': emptyFolder,
  'project/step.png': icon(arrow, off),
  'project/step1.png': icon(arrow, accent),
}
