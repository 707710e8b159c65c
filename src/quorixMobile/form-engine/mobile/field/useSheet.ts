import { shallowReactive } from 'vue'

/**
 * The state of a picker that opens over the form, such as a wheel or a list. The picker is not rendered until
 * the user opens it. With this template, it is created again each time it opens:
 * `<WheelSheet v-if="sheet.props" :key="sheet.key" v-model:show="sheet.isShown" v-bind="sheet.props" />`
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
