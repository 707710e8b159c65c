// Sample scripts that forms load. Both files define an object with the name `formHooks`. This can also happen
// in real forms, if the files have different authors.
// The gateway "foreign" is a server outside the platform, and offers the same files. Forms may load data from
// this server, such as the list of currencies, but must refuse to load its scripts.
import { defineService, ok } from '../service'

const files = new Map([
  [
    'order.js',
    `var formHooks = {
      start(values, form) {
        if (!values.remark) form.setData({ remark: '请于工作日送货' })
      },
      toUpperCase(value, model, values, form) {
        form.setData({ [model]: String(value).toUpperCase() })
      },
      checkEven(rule, value, callback) {
        value % 2 ? callback(new Error('须成对订购')) : callback()
      },
      greet(form) {
        form.alertSuccess('脚本已运行')
      },
    }`,
  ],
  [
    'visit.js',
    `var formHooks = {
      start(values, form) {
        if (!values.remark) form.setData({ remark: '来访请提前预约' })
      },
    }`,
  ],
])

export default defineService(['units', 'foreign'], (app) => {
  app.get('/forms/unauth/scripts/:name', (c) => {
    const file = files.get(c.req.param('name'))
    return c.body(file ?? '', file ? 200 : 404, { 'Content-Type': 'text/javascript;charset=UTF-8' })
  })

  app.get('/forms/unauth/currencies', () =>
    ok([
      { code: 'CNY', name: '人民币' },
      { code: 'USD', name: '美元' },
      { code: 'EUR', name: '欧元' },
    ]),
  )
})
