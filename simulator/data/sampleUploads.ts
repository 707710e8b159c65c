// Sample values for upload fields and rich text fields. The uploaded files have no URLs here. A URL would
// contain the port of the simulated server, which is not known before the server starts.
import { documents } from '../world/sampleFiles/documents'
import { scenes } from '../world/sampleFiles/scenes'

/** Returns an attachment in the format of the desktop form, which stores no `key`. */
export function attachment(id: keyof typeof documents) {
  const { fileName: name, content } = documents[id]
  return { id, name, size: new TextEncoder().encode(content).length }
}

export const photo = (id: keyof typeof scenes, name: string) => ({ key: id, id, fileId: id, name })

const inlinePicture = (id: keyof typeof scenes) =>
  `<img src="data:image/svg+xml,${encodeURIComponent(scenes[id])}" width="260" style="display: block; margin: auto;">`

export const OUTING_NOTICE = [
  '<h2 style="text-align: center;">团队拓展活动安排</h2>',
  '<p>各位同事：</p>',
  '<p>本次拓展定于<strong>下周六</strong>在青龙湖举行，请于<span style="color: #e60000;">周三下班前</span>向行政部报名。</p>',
  `<p>${inlinePicture('news-outing')}</p>`,
  '<ol><li>8:00 在公司门口集合</li><li>9:30 分组徒步</li><li>16:00 乘车返回</li></ol>',
  '<blockquote>请穿运动鞋，自带水杯。如遇大雨，活动顺延一周。</blockquote>',
].join('')

/**
 * Malicious markup. If a page renders it without cleaning it, each part either sets `window.wasAttacked` or
 * covers the page.
 */
export const HOSTILE_NOTICE = [
  '<p onclick="window.wasAttacked = true">供应商来函：下月起送货时间调整为每周二、周五。</p>',
  '<script>window.wasAttacked = true</script>',
  '<p><img src="data:," onerror="window.wasAttacked = true" style="position: fixed; top: 0; width: 100%">',
  '<a href="javascript:window.wasAttacked = true">查看详情</a></p>',
  '<iframe src="javascript:parent.wasAttacked = true"></iframe>',
].join('')
