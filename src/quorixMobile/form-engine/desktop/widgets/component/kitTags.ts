// All components of Element Plus, because an administrator's template may use any of them.
import parts from 'element-plus/es/component.mjs'
import type { Component } from 'vue'
import 'element-plus/theme-chalk/index.css'

export const kitTags = Object.fromEntries(
  (parts as unknown as Component[]).flatMap((part) => (part.name ? [[part.name, part]] : [])),
)
