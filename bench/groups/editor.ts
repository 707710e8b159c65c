// Checks that a form without rich text loads no code for rich text, and that a page that only displays rich
// text does not load the editor.
import type { Device } from '../device'
import type { Figure } from '../figures'
import { scriptsOf } from '../scriptCode'

/**
 * Class names by which the code of the editor and of rich text can be found in a script. Minifying does not
 * change them.
 */
const EDITOR_CODE = /ql-editor/
const RICH_TEXT_CODE = /ql-editor|wq-rich-text/

export default async function measureEditorCode(device: Device): Promise<Figure[]> {
  const plain = await scriptsOf(device, '/nativeload/businessAdd/menu-seal/2', '.wq-field')
  const reading = await scriptsOf(device, '/nativeload/businessdetails/bulletin/bulletin-1', '.wq-rich-text')
  const writing = await scriptsOf(device, '/nativeload/businessAdd/menu-bulletin/2', '.ql-editor')

  function figure(name: string, scripts: Buffer[], code: RegExp): Figure {
    const count = (loaded: Buffer[]) => [loaded.filter((script) => code.test(script.toString())).length]
    return { name, ours: count(scripts), against: count(writing), goal: 0 }
  }
  return [
    figure('Scripts with rich-text code: a form without / with it', plain, RICH_TEXT_CODE),
    figure('Scripts with the editor: reading / writing', reading, EDITOR_CODE),
  ]
}
