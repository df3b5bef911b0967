import { workspaceNames } from './workspace'

/** Name and logo of the current company; what shows them follows every change. */
export const getCtitle = () => workspaceNames.company_name
export const getClogo = () => workspaceNames.company_logo

/** Name and logo of the current project department. */
export const getPtitle = () => workspaceNames.cur_project_name
export const getPlogo = () => workspaceNames.cur_project_logo
