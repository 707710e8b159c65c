import { OPTIONS, type BenchField } from './fields'

/** The components of Vant that these forms use. */
const PARTS =
  'Checkbox CheckboxGroup DatePicker Field Form Picker Popup Radio RadioGroup Rate Stepper Switch'.split(' ')

function tagsOf({ kind, name, label, isRequired }: BenchField) {
  const head = `name="${name}" label="${label}"${isRequired ? ' required :rules="rules"' : ''}`
  const model = `v-model="model.${name}"`
  const around = (control: string) => `<Field ${head}><template #input>${control}</template></Field>`
  const group = (tag: string) => {
    const options = OPTIONS.map((option) => `<${tag} name="${option}">${option}</${tag}>`)
    return around(`<${tag}Group ${model} direction="horizontal">${options.join('')}</${tag}Group>`)
  }
  const picked = (picker: string) =>
    `<Field ${model} ${head} is-link readonly @click="isOpen.${name} = true" />
    <Popup v-model:show="isOpen.${name}" position="bottom">
      <${picker} @confirm="model.${name} = $event.selectedValues.join('-'); isOpen.${name} = false" />
    </Popup>`
  const typed = `<Field ${model} type="${kind}" ${head} placeholder="请输入" />`

  return {
    text: typed,
    textarea: typed,
    digit: typed,
    stepper: around(`<Stepper ${model} />`),
    switch: around(`<Switch ${model} />`),
    rate: around(`<Rate ${model} />`),
    radio: group('Radio'),
    checkboxes: group('Checkbox'),
    pick: picked('Picker :columns="columns"'),
    date: picked('DatePicker'),
  }[kind]
}

const styleOf = (part: string) =>
  `import 'vant/es/${part.replace(/\B[A-Z]/g, '-$&').toLowerCase()}/style/index'`

/**
 * Returns the source code of a form as a developer would write it with Vant: with one tag for each field, and
 * without loops.
 */
export const handWrittenSource = (fields: BenchField[]) => `<script setup>
import { ${PARTS.join(', ')} } from 'vant'
import { reactive, ref } from 'vue'
${PARTS.map(styleOf).join('\n')}

const model = reactive(${JSON.stringify(Object.fromEntries(fields.map(({ name, start }) => [name, start])))})
const isOpen = reactive({})
const columns = ${JSON.stringify(OPTIONS.map((text) => ({ text, value: text })))}
const rules = [{ required: true, message: '必须填写' }]
const form = ref()

defineExpose({
  read: (name) => model[name],
  validate: () => form.value.validate().then(() => 0, (errors) => errors.length),
})
</script>

<template>
  <Form ref="form">
    ${fields.map(tagsOf).join('\n    ')}
  </Form>
</template>
`
