import { openForm, widget } from '@testing/form'
import { holdNextResponse } from '@testing/holdNextResponse'
import { screenText, see, tap } from '@testing/screen'
import { expect, test } from 'vitest'

test('a region can only be selected at the lowest level', async () => {
  const form = await openForm([widget('provinceCityArea', '地区', { clearable: true })], {
    config: { mobileLabelPosition: 'top' },
  })
  await tap('请选择地址')
  const release = holdNextResponse('ByParentId/330000')
  await tap('浙江省')
  await tap('浙江省') // This taps the tab of the first level.
  await tap('浙江省') // This taps the row again, while the next level is loading.
  await release()
  form.backend.failNext('ByParentId/330100', 500)
  await tap('杭州市')
  await tap('加载失败，点击重试')
  expect(form.events).toEqual([])
  await tap('西湖区')
  expect(form.api.models.地区).toEqual({
    label: ['浙江省', '杭州市', '西湖区'],
    value: ['330000', '330100', '330106'],
  })

  await tap('浙江省-杭州市-西湖区')
  await see('北京市')
  await tap('浙江省')
  await see('宁波市')
  expect(form.backend.requestsTo('ByParentId/330000')).toHaveLength(1)
  await tap('关闭')
  await tap('清除')
  expect(form.api.models.地区).toEqual({})
})

test('a region field can show other lists of options, such as industries', async () => {
  const form = await openForm([
    widget('provinceCityArea', '行业', { dictType: '2', dictKey: 'industry' }),
    widget('provinceCityArea', '其他', { dictType: '2' }),
  ])
  await tap('行业 请选择')
  await tap('教育')
  await tap('中小学')
  expect(form.api.models.行业).toEqual({ label: ['教育', '中小学'], value: ['education', 'school'] })
  await tap('其他 请选择')
  expect(screenText()).toContain('暂无可选项')
  expect(form.backend.requestsTo('/dict/')).toHaveLength(2)
})
