type Task = () => unknown

/** Runs tasks in the order in which they come, a few at a time. Each reports its own outcome. */
export class UploadQueue {
  private readonly taskQueue: Task[] = []
  private activeTasks = 0

  constructor(private readonly maxConcurrentTasks = 3) {}

  addTask(task: Task) {
    this.taskQueue.push(task)
    if (this.activeTasks < this.maxConcurrentTasks) void this.executeNextTask()
  }

  private async executeNextTask() {
    const task = this.taskQueue.shift()
    if (!task) return
    this.activeTasks++
    try {
      await task()
    } catch {
      // A task that fails frees its place like any other.
    }
    this.activeTasks--
    void this.executeNextTask()
  }
}
