import type { BenchField } from './fields'

const tagOf = ({ name, label }: BenchField) =>
  `<el-form-item prop="${name}" label="${label}" :rules="rules">
      <el-input v-model="model.${name}" />
    </el-form-item>`

/**
 * Returns the source code of a form as a developer would write it with Element Plus. All fields are text
 * inputs.
 */
export const handWrittenDesktop = (fields: BenchField[]) => `<script setup>
import { ElForm, ElFormItem } from 'element-plus/es/components/form/index.mjs'
import { ElInput } from 'element-plus/es/components/input/index.mjs'
import 'element-plus/es/components/form/style/css'
import 'element-plus/es/components/form-item/style/css'
import 'element-plus/es/components/input/style/css'
import { reactive, ref } from 'vue'

const model = reactive(${JSON.stringify(Object.fromEntries(fields.map(({ name, start }) => [name, start])))})
const rules = [{ required: true, message: '必须填写' }]
const form = ref()

defineExpose({
  read: (name) => model[name],
  validate: () => form.value.validate().then(() => 0, (errors) => Object.keys(errors).length),
})
</script>

<template>
  <el-form ref="form" :model="model" label-width="100px">
    ${fields.map(tagOf).join('\n    ')}
  </el-form>
</template>
`
