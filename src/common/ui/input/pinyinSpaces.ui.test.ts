import { mount } from '@vue/test-utils'
import { Field } from 'vant'
import { expect, test } from 'vitest'
import { ref } from 'vue'
import { removePinyinSpaces } from './pinyinSpaces'

removePinyinSpaces()

test.each(['<input v-model="text">', '<textarea v-model="text" />', '<VanField v-model="text" />'])(
  "letters typed with an iPhone's Pinyin keyboard are stored without invisible spaces: %s",
  (template) => {
    const text = ref('张三')
    const form = {
      template: `<div>${template}</div>`,
      components: { VanField: Field },
      setup: () => ({ text }),
    }
    mount(form, { attachTo: document.body })
    const field = [...document.querySelectorAll<HTMLInputElement>('input, textarea')].at(-1)!
    const tell = (event: string) => field.dispatchEvent(new Event(event, { bubbles: true }))
    field.focus()
    tell('compositionstart')
    field.value = '张li\u2006na三'
    field.setSelectionRange(6, 6)
    tell('input')
    tell('compositionend')
    expect([text.value, field.value, field.selectionStart]).toEqual(['张lina三', '张lina三', 5])
  },
)
