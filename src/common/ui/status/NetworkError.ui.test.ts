import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import NetworkError from './NetworkError.vue'

test.each([
  ['1', '网络请求失败', 1],
  ['2', '加载失败', 0],
  ['3', '服务竟然出错了', 0],
])(
  'type %s says %s, and reloads %i times by itself when the network is back',
  async (networkType, title, reloads) => {
    const panel = mount(NetworkError, { props: { networkType } })
    expect(panel.text()).toContain(title)
    window.dispatchEvent(new Event('online'))
    await panel.get('.status-button').trigger('click')
    expect(panel.emitted('refresh')).toHaveLength(reloads + 1)
  },
)
