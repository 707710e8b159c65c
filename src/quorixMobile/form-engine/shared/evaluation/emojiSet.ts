import { joinAddress } from '@/common/http/address'
import { settings } from '@/common/settings'

/** The file name and the title of each emoji, in display order. */
const FILES_AND_TITLES = `ciya 呲牙, weixiao 微笑, bang 棒, yukuai 愉快, daxiao 大笑, xiaoku 笑哭, xianmu 羡慕,
  deyi 得意, geili 给力, lihai 厉害, xiaohonghua 小红花, guzhang 鼓掌, jixunuli 继续努力, fadai 发呆,
  jingya 惊讶, jiayou 加油, mihuo 迷惑, shaxiao 傻笑, ganga 尴尬, zhichi 支持, xiexie 谢谢,
  wotongyi 我同意, ok ok, xinkula 辛苦啦, shoudao 收到, buxing 不行, daku 大哭, dama 大骂,
  liulei 流泪, piezui 撇嘴, shengqi 生气, wuyu 无语, yun 晕, zhenjing 震惊, zhuakuang 抓狂`

export const EMOJIS = FILES_AND_TITLES.split(/,\s+/).map((entry) => {
  const [file = '', title = ''] = entry.split(' ')
  return { title: `/${title}/`, file: `emoji-${file}.png` }
})

export const emojiUrl = (file: string): string =>
  joinAddress(settings.emojiBaseUrl || settings.registryUrl, `/emoji/${file}`)
