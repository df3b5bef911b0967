import { computed, ref, watch } from 'vue'
import { currentProjectId } from '@/app/session/workspace'
import { storageGet, storageSet } from '@/platform/storage'
import { sameId, type Id, type Reply } from '@/service/reply'
import type { BoardGroup } from '@/service/types/board'
import type { ProjectEntry } from '@/service/types/session'
import { useAnswer, type Answer } from '@/service/useAnswer'

/** What every board is given: the user's project departments, and what he may see of their boards. */
export interface BoardProps {
  projectList?: ProjectEntry[]
  permission?: BoardGroup[]
}

/** The boards keep their choice to themselves: the user goes on working where he did when he leaves them. */
const CHOICE = 'board_project_id'

/**
 * One board: the project department that it is about, which is the one chosen last, the user's own, or else the first;
 * and the parts of it that the user sees, which go by their places alone.
 */
export function useBoard(props: BoardProps, group: number) {
  const projects = computed(() => props.projectList ?? [])
  const chosen = ref<ProjectEntry>()
  const find = (id: Id) => projects.value.find(({ project_id }) => sameId(project_id, id))

  watch(
    projects,
    () => (chosen.value = find(storageGet<Id>(CHOICE)) ?? find(currentProjectId()) ?? projects.value[0]),
    { immediate: true },
  )

  function choose(project: ProjectEntry) {
    chosen.value = project
    storageSet(CHOICE, project.project_id)
  }

  const rights = computed(() => props.permission?.[group])
  const sees = (...parts: number[]) => parts.some((part) => rights.value?.list?.[part]?.select === true)
  const isOpen = computed(() => rights.value?.select === true)

  /** What the service says about the chosen project department. */
  const useFigures = <Data>(ask: (product_id: Id) => Promise<Reply<Data>>): Answer<Data> =>
    useAnswer(async () => (chosen.value ? ask(chosen.value.project_id) : false), {
      about: () => chosen.value?.project_id,
    })

  return { projects, chosen, choose, sees, isOpen, useFigures }
}

export type Board = ReturnType<typeof useBoard>
