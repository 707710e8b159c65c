// Checks that a page loads no code for charts, videos and maps if it contains none. The tested pages are
// style pages: administrators have built them from widgets.
import type { Device } from '../device'
import type { Figure } from '../figures'
import { CHART_CODE, kilobytes, scriptsOf } from '../scriptCode'

/**
 * `marks` finds the code of a widget in the loaded scripts, by texts that minifying does not change.
 * `styleId` is a page with this widget. `drawn` is an element that appears when the widget's code has loaded.
 */
const SUBJECTS = [
  {
    name: 'chart',
    marks: CHART_CODE,
    styleId: 'style-equipment-board',
    drawn: 'canvas',
  },
  {
    name: 'video',
    marks: /hlsManifestParsed|退出全屏/,
    styleId: 'style-equipment-guide',
    drawn: 'video[src]',
  },
  {
    name: 'map',
    marks: /GeolocationControl|地名关键字/,
    styleId: 'style-equipment-guide',
    // Only the frame of the map appears, because there is no map service in the benchmark.
    drawn: '.wq-map',
  },
]

export default async function measureMediaCode(device: Device): Promise<Figure[]> {
  const plain = await scriptsOf(device, '/style/page/style-equipment', 'text=QH-1001')
  const figures: Figure[] = []
  for (const { name, marks, styleId, drawn } of SUBJECTS)
    figures.push({
      name: `kB of ${name} code: a style page without one, against one with`,
      ours: [kilobytes(plain, marks)],
      against: [kilobytes(await scriptsOf(device, `/style/page/${styleId}`, drawn), marks)],
      goal: 0,
    })
  return figures
}
