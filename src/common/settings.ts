/** The names through which a page finds the message bridge of the native shell. */
export interface ChannelSettings {
  globalName: string
  readyEvent: string
  queueName: string
  wakeUpUrl: string
}

export interface MapSettings {
  /** The script of the web map service, without its query. */
  scriptUrl: string
  accessKey: string
  /** The centre of a map that has no position to show yet. */
  defaultCenter: { lng: number; lat: number }
}

export interface Settings {
  /**
   * The address of the registry gateway. It is the same for every user, and is never read from the user
   * record.
   */
  registryUrl: string
  /**
   * The address of the server that has the emojis, in its folder "emoji". If omitted, they are loaded from
   * the registry.
   */
  emojiBaseUrl?: string
  /**
   * Pages outside our gateways that may get the user's token, even if they are embedded in a scene (a
   * diagram) or use plain http. Each address stands for the page itself and all pages below it.
   */
  trustedPages: string[]
  /**
   * The paths at which the gateways serve the platform's own pages. These pages may get the user's token,
   * even in a scene.
   */
  platformPages: string[]
  channel: ChannelSettings
  map: MapSettings
  /**
   * The id of the template that the shell's text recognition uses to read a document: 32 hexadecimal digits.
   */
  ocrTemplateId: string
  /**
   * The id of the style page on which a unit presents itself. All units use the same page. If empty, a tap on
   * a unit's card opens nothing.
   */
  unitHomeStylePage: string
}

declare global {
  /**
   * Replaces single entries of `settings`. The server or app that provides a page can set this before the
   * page's scripts run.
   */
  var appSettings: Partial<Settings> | undefined
}

// Read each variable by its full name. If the code used the whole `import.meta.env`, the build would contain
// all environment variables.
const registryOfBuild = import.meta.env.VITE_REGISTRY_URL as string | undefined

/**
 * The settings of this build. The server or app that provides a page can replace single entries with
 * `appSettings`.
 */
export const settings: Settings = {
  registryUrl: registryOfBuild ?? 'https://registry.invalid:28801',
  emojiBaseUrl: import.meta.env.VITE_EMOJI_BASE_URL as string | undefined,
  trustedPages: [],
  platformPages: [
    '/index.html',
    '/about',
    '/componentMobile',
    '/enterprise',
    '/faceTrack',
    '/main',
    '/memorandum',
    '/mobile',
    '/mobileAttendance',
    '/quorixMobile',
  ],
  channel: {
    globalName: 'NativeShellBridge',
    readyEvent: 'NativeShellBridgeReady',
    queueName: 'NativeShellCallbacks',
    wakeUpUrl: 'nativeshell://bridge-wanted',
  },
  map: {
    scriptUrl: (import.meta.env.VITE_MAP_SCRIPT_URL as string | undefined) ?? 'https://map.invalid/api',
    accessKey: (import.meta.env.VITE_MAP_KEY as string | undefined) ?? '',
    defaultCenter: { lng: 116.404, lat: 39.915 },
  },
  ocrTemplateId: (import.meta.env.VITE_OCR_TEMPLATE_ID as string | undefined) ?? '',
  unitHomeStylePage: (import.meta.env.VITE_UNIT_HOME_STYLE_PAGE as string | undefined) ?? '',
  ...globalThis.appSettings,
}
