type Handler = (...values: never[]) => unknown

// A list is replaced, never changed, so a message reaches exactly those who listened when it was published.
const channels = new Map<string, Handler[]>()

/** Without a handler, everyone stops listening to the channel. */
function unsubscribe(channel: string, handler?: Handler): void {
  const remaining = handler ? (channels.get(channel) ?? []).filter((other) => other !== handler) : []
  if (remaining.length) channels.set(channel, remaining)
  else channels.delete(channel)
}

/** Gives the function that ends this subscription. */
function subscribe(channel: string, handler: Handler): () => void {
  channels.set(channel, [...(channels.get(channel) ?? []), handler])
  return () => unsubscribe(channel, handler)
}

function publish(channel: string, ...values: unknown[]): void {
  for (const handler of channels.get(channel) ?? []) {
    try {
      handler(...(values as never[]))
    } catch (error) {
      console.error(`A listener of "${channel}" failed.`, error)
    }
  }
}

/** The page's one bus. Messages are delivered at once, in the order of subscription; none is kept for later. */
export const EventBus = { subscribe, unsubscribe, publish }
