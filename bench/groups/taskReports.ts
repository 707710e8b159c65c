// Measures how long a task needs until it shows its reports: with 50 reports, compared with 5.
import { FEW_REPORTS_TASK, MANY_REPORTS_TASK } from '@simulator/data/taskReports'
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

export default async function measureTaskReports(device: Device, rounds: number): Promise<Figure[]> {
  // The two sides differ only in the task id. The navigation is handed over as a callback, so that
  // `timeToContent` starts it and can include it in the time.
  const open = (taskId: string) => () =>
    device.inFreshPage(SLOWDOWN, (page) =>
      timeToContent(page, '.task-report', () =>
        page.goto(pageUrl('quorixMobile', `/task/taskDetail?taskId=${taskId}`)),
      ),
    )
  // Results come back under the same keys, so `many` and `few` must match in both places.
  const { many, few } = await takeTurns(rounds, {
    many: open(MANY_REPORTS_TASK),
    few: open(FEW_REPORTS_TASK),
  })
  return [{ name: 'Task with 50 reports / with 5', ours: many, against: few, goal: 1.5 }]
}
