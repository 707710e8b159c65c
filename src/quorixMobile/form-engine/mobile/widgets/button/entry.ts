/*
 * Maps the button type to a lazily imported shared block, handing it click as onClick.
 */
import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['button'],
  load: () => import('../../../shared/blocks/ButtonBlock.vue'),
  props: ({ widget, click }) => ({ widget, onClick: click }),
  // In 'add' mode options is never read; otherwise an unset isShowQuery yields false.
  isDrawn: ({ widget, addorquery }) => addorquery === 'add' || Boolean(widget.options.isShowQuery),
})
