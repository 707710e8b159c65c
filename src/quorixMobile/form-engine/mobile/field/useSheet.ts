import { shallowReactive } from 'vue'

/**
 * The state of a sheet (a panel at the bottom of the screen). The sheet is not rendered until the user opens
 * it. Each time it opens, it is created again: `<WheelSheet v-if="sheet.props" :key="sheet.key"
 * v-model:show="sheet.isShown" v-bind="sheet.props" />`.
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
