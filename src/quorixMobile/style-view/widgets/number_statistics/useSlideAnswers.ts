import { computed, nextTick, shallowReactive, watch } from 'vue'
import { isRecord } from '@/common/json'
import { useReadAgain } from '@/common/use/readAgain'
import { useLatest } from '@/common/use/useLatest'
import { useStyleView } from '../../runtime/inject'
import type { SourceState } from '../../runtime/types'
import type { StyleWidgetProps } from '../defineStyleWidget'
import type { NumberOptions } from './slides'

/** The number of each source's last send by a slide. Of all widgets: two that one source feeds would set each other off. */
const sentBySlides = new WeakMap<SourceState, number>()

/** Nothing for a refusal, which also comes without data. */
function figuresIn(body: unknown) {
  if (!isRecord(body)) return undefined
  if (isRecord(body.data)) return body.data
  return body.status === 200 ? {} : undefined
}

/** The slides, each with the answer of its data source. They are asked anew whenever the widget's model changes. */
export function useSlideAnswers(owner: Pick<StyleWidgetProps<NumberOptions>, 'widget' | 'data'>) {
  const page = useStyleView()
  const latest = useLatest()
  const answers = shallowReactive(new Map<string | undefined, object | undefined>())
  const slides = () => owner.widget.options.staticListModel ?? []

  function send(key: string) {
    const answer = page._sendRequest(key)
    const source = page.dataSourceOptionsMap[key]
    if (source) sentBySlides.set(source, source.sent)
    return answer
  }

  async function ask(key: string, isNewQuery: boolean, isLatest: () => boolean) {
    const body = await (isNewQuery ? send : page.readSourceAgain)(key).catch(() => undefined)
    const figures = figuresIn(body)
    if (isLatest() && (figures || !answers.has(key))) answers.set(key, figures)
  }

  async function load(isNewQuery = true) {
    const isLatest = latest.start()
    if (isNewQuery) answers.clear()
    await nextTick()
    if (!isLatest()) return
    for (const key of new Set(slides().map((slide) => slide.remoteDataSource)))
      if (key) void ask(key, isNewQuery, isLatest)
  }

  function isChangedBySlide() {
    const key = owner.widget.options.remoteDataSource ?? ''
    const source = page.dataSourceOptionsMap[key]
    const holdsItsValue = owner.data?.data === page.dataSourceValue[key]?.data
    return !!source && holdsItsValue && sentBySlides.get(source) === source.sent
  }

  void load()
  watch(
    () => owner.data,
    // Without a loading state between them, the second answers the same query as the first.
    (model, before) => isChangedBySlide() || load(model?.loadStatus !== '2' || before?.loadStatus !== '2'),
  )
  useReadAgain(() => load(false))

  return computed(() =>
    slides().map((slide) => ({ ...slide, situationData: answers.get(slide.remoteDataSource) })),
  )
}
