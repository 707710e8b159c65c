import { shallowReactive } from 'vue'

/**
 * The state of a picker that opens over the form, such as a wheel or a list. A new picker is created each
 * time it opens. For this, the picker needs these attributes:
 * `<WheelSheet v-if="sheet.props" :key="sheet.key" v-model:show="sheet.isShown" v-bind="sheet.props" />`
 */
export function useSheetState<Sheet extends new () => { $props: object }>() {
  type Props = InstanceType<Sheet>['$props']
  const sheet = shallowReactive({
    props: undefined as Props | undefined,
    key: 0,
    isShown: false,
    open: (props: Props) => void Object.assign(sheet, { props, key: sheet.key + 1, isShown: true }),
  })
  return sheet
}
