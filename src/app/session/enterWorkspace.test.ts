// @vitest-environment happy-dom
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { openPages, relaunch, topPage } from '@/platform/pageStack'
import { $api } from '@/service/api'
import { enterRecordedWorkspace, launchRoute } from './enterWorkspace'
import { $u } from './store'
import { currentCompanyId, currentProjectId, leaveWorkspace, setCompany, setProject } from './workspace'

beforeEach(() => {
  // `relaunchLater` measures its delay with both `setTimeout` and `Date.now`, so the clock has to
  // be faked for exact waits.
  vi.useFakeTimers()
  // The workspace lives in module state and would otherwise carry over from the test before.
  leaveWorkspace()
  relaunch('pages/login/login')
})

describe('after a sign-in', () => {
  const opened = () => topPage.value?.route

  // Zero counts as no company both as a number and as text.
  test.each([0, '0'])(
    'a user with %j companies lands where one can be made or joined',
    async (exist_company) => {
      const ask = vi.spyOn($api, 'getHomeGainId')
      $u.vuex('vuex_info', { exist_company })
      void enterRecordedWorkspace()
      // The relaunch is due 800 ms after the call, so at 799 the login page must still be there.
      await vi.advanceTimersByTimeAsync(799)
      expect(opened()).toBe('pages/login/login')
      await vi.advanceTimersByTimeAsync(1)
      expect(opened()).toBe('pages/index/origin')
      expect(openPages).toHaveLength(1)
      expect(ask).not.toHaveBeenCalled()
    },
  )

  // Only a position above 0 leads to the project home; "-1" ends as project 0, like 0 itself.
  test.each([
    { record_pid: 5, home: 'pages/project/index', project: 5 },
    { record_pid: 0, home: 'pages/bloc/index', project: 0 },
    { record_pid: '-1', home: 'pages/bloc/index', project: 0 },
  ])('the position $record_pid opens $home', async ({ record_pid, home, project }) => {
    vi.spyOn($api, 'getHomeGainId').mockResolvedValue({ code: 1, data: { record_cid: 7, record_pid } })
    // A missing `exist_company` isn't a clear no, so the recorded position is asked for.
    $u.vuex('vuex_info', {})
    // The former project 3 must give way to the recorded position, also where that names no
    // project.
    setProject({ project_id: 3 })
    void enterRecordedWorkspace()
    await vi.advanceTimersByTimeAsync(1500)
    expect([opened(), currentCompanyId(), currentProjectId()]).toEqual([home, 7, project])
  })

  test('without an answer the user stays', async () => {
    vi.spyOn($api, 'getHomeGainId').mockResolvedValue(false)
    $u.vuex('vuex_info', { exist_company: 1 })
    await enterRecordedWorkspace()
    // Running all timers shows that no relaunch is still waiting to take the user away later.
    await vi.runAllTimersAsync()
    expect(opened()).toBe('pages/login/login')
  })
})

// A token and either place are needed to get past the login. The project is looked at first: 5
// without a company opens the project home, while company 7 with project 0 opens the company's.
test.each([
  { token: 'T', company: '', project: 5, route: 'pages/project/index' },
  { token: 'T', company: 7, project: 0, route: 'pages/bloc/index' },
  { token: 'T', company: '', project: 0, route: 'pages/login/login' },
  { token: '', company: 7, project: 5, route: 'pages/login/login' },
])('a start with $token, company $company and project $project opens $route', (start) => {
  $u.vuex('vuex_token', start.token)
  setCompany({ company_id: start.company })
  setProject({ project_id: start.project })
  expect(launchRoute()).toBe(start.route)
})
