import { defineWidget } from '../../../runtime/defineWidget'

export default defineWidget({
  types: ['button'],
  load: () => import('../../../shared/blocks/ButtonBlock.vue'),
  props: ({ widget, click }) => ({ widget, onClick: click }),
  isDrawn: ({ widget: { options }, addorquery }) =>
    Boolean(addorquery === 'add' ? options.isShowAdd : options.isShowQuery),
})
