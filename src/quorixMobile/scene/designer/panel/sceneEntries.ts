import type { SceneOptions } from '../../core/scene'
import { choices } from './choices'
import { field, when, type Control, type Entry, type Field } from './fields'

const onOff: Control = { kind: 'switch' }

/**
 * A field for the width or height of the canvas in pixels. An empty field means the full screen. A stored
 * percentage also means the full screen, so the field is then shown empty.
 */
const length = (label: string, side: 'width' | 'height'): Field<SceneOptions> => ({
  ...field(label, side, { kind: 'number', placeholder: `请填写${label}` }),
  read: (options) => (/%$/.test(String(options[side])) ? '' : options[side]),
})

/** Returns the settings of the whole scene. */
export const sceneEntries = ({ showBgImg }: SceneOptions): Entry<SceneOptions>[] => [
  field('是否可以拖拽', 'dragFlag', onOff),
  field('显示说明', 'isShowLine', onOff),
  field('显示缩放', 'scaleFlag', onOff),
  length('屏幕宽度', 'width'),
  length('屏幕高度', 'height'),
  field('背景图片', 'showBgImg', onOff),
  field('连线主题', 'connector', {
    kind: 'buttons',
    choices: choices({ Straight: '直线', Flowchart: '流程线' }),
  }),
  ...when(showBgImg, field<SceneOptions>('上传图片', 'backgroundImageId', { kind: 'picture' })),
]
