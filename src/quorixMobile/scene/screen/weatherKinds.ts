export type WeatherPart = 'sun' | 'moon' | 'bolt' | 'blueCloud' | 'smallCloud' | 'drops' | 'flakes' | 'cloud'

/** The name of each weather code, and the parts of its icon. */
export const weatherKinds = new Map<string | undefined, { caption: string; parts: WeatherPart[] }>([
  ['1', { caption: '晴', parts: ['sun'] }],
  ['2', { caption: '雷电', parts: ['smallCloud', 'cloud', 'bolt'] }],
  ['3', { caption: '多云', parts: ['blueCloud', 'cloud'] }],
  ['4', { caption: '阴天', parts: ['moon'] }],
  ['5', { caption: '阴天多云', parts: ['moon', 'blueCloud', 'cloud'] }],
  ['6', { caption: '阴雨', parts: ['moon', 'drops', 'cloud'] }],
  ['7', { caption: '雨', parts: ['drops', 'cloud'] }],
  ['8', { caption: '雪', parts: ['flakes', 'cloud'] }],
])
