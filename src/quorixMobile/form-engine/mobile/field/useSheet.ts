import { shallowReactive } from 'vue'

/**
 * A sheet that costs nothing until it is opened, and is built afresh at every opening:
 * `<WheelSheet v-if="sheet.props" :key="sheet.key" v-model:show="sheet.isShown" v-bind="sheet.props" />`.
 */
export function useSheet<Sheet extends new () => { $props: object }>() {
  type Props = InstanceType<Sheet>['$props']
  const sheet = shallowReactive({
    props: undefined as Props | undefined,
    key: 0,
    isShown: false,
    open: (props: Props) => void Object.assign(sheet, { props, key: sheet.key + 1, isShown: true }),
  })
  return sheet
}
