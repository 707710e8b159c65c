/** The names under which the native shell's message bridge appears in a page. */
export interface ChannelSettings {
  globalName: string
  readyEvent: string
  queueName: string
  wakeUpUrl: string
}

export interface Settings {
  /** The registry gateway: the same for every user, and never taken from the user record. */
  registryUrl: string
  channel: ChannelSettings
}

declare global {
  /** Whoever serves or wraps a page may set this before the page's scripts run. */
  var appSettings: Partial<Settings> | undefined
}

// Read by its name: a reference to the whole environment would write all its variables into the build.
const registryOfBuild = import.meta.env.VITE_REGISTRY_URL as string | undefined

export const settings: Settings = {
  registryUrl: registryOfBuild ?? 'https://registry.invalid:28801',
  channel: {
    globalName: 'NativeShellBridge',
    readyEvent: 'NativeShellBridgeReady',
    queueName: 'NativeShellCallbacks',
    wakeUpUrl: 'nativeshell://bridge-wanted',
  },
  ...globalThis.appSettings,
}
