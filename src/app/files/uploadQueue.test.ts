/*
 * Starts five tasks whose promises the test settles by hand through `end`, to see when the queue
 * lets the next one in.
 */
import { expect, test } from 'vitest'
import { UploadQueue } from './uploadQueue'

/**
 * Waits for a timer, by which time the promise callbacks have run and the queue has refilled the
 * free place.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))

test('tasks start in order, three at a time, and one that fails frees its place', async () => {
  const started: number[] = []
  const end: (() => void)[] = []
  const queue = new UploadQueue(3)
  for (let task = 0; task < 5; task++) {
    queue.addTask(() => {
      started.push(task)
      return new Promise<void>((resolve, reject) => (end[task] = task === 1 ? reject : resolve))
    })
  }
  expect(started).toEqual([0, 1, 2])
  end[1]!()
  await settled()
  expect(started).toEqual([0, 1, 2, 3])
  end[0]!()
  end[2]!()
  await settled()
  expect(started).toEqual([0, 1, 2, 3, 4])
})
