// Tries a pattern beside the page, which it could hold up.

const LONGEST_WAIT_MS = 1000
const LONGEST_START_MS = 3000

interface Question {
  source: string
  flags: string
  text: string
}

// A page out of the phone's file system can start a worker from a text, not from a file.
const SCRIPT = `onmessage = function (event) {
  var question = event.data
  postMessage(question.text.search(new RegExp(question.source, question.flags)) >= 0)
}`

function startHelper() {
  const worker = new Worker(URL.createObjectURL(new Blob([SCRIPT], { type: 'text/javascript' })))

  const ask = (question: Question) =>
    new Promise<boolean>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<boolean>) => resolve(data)
      worker.onerror = reject
      worker.postMessage(question)
    })

  return {
    ask,
    /** On a busy phone a worker needs its time: that of a pattern begins only once it runs. */
    started: ask({ source: '', flags: '', text: '' }),
    patience: LONGEST_START_MS,
    end: () => worker.terminate(),
  }
}

const pause = (time: number) => new Promise<undefined>((resolve) => setTimeout(resolve, time))

/** Nothing without an answer in time. The second pause is for one that has come while the page was busy. */
const within = <Answer>(time: number, answer: Promise<Answer>) =>
  Promise.race([answer, pause(time).then(() => pause(0))])

let helper: ReturnType<typeof startHelper> | undefined
/** What had no answer in time isn't tried again: the same text is checked when it is typed, left and saved. */
const givenUp = new Set<string>()

async function tryOut(question: Question): Promise<boolean | undefined> {
  const key = JSON.stringify(question)
  if (givenUp.has(key)) return undefined
  const running = (helper ??= startHelper())
  if ((await within(running.patience, running.started)) === undefined) {
    running.patience = 0
    return undefined
  }
  const answer = await within(LONGEST_WAIT_MS, running.ask(question))
  if (answer === undefined) {
    givenUp.add(key)
    running.end()
    helper = undefined
  }
  return answer
}

let lastAnswer: Promise<unknown> = Promise.resolve()

/**
 * Whether the text matches; nothing where that can't be found out: without a worker, or not in time. What is no longer
 * wanted when its turn comes isn't tried, or each letter typed would wait for those before it.
 */
export function matchApart(
  { source, flags }: RegExp,
  text: string,
  isWanted: () => boolean,
): Promise<boolean | undefined> {
  const answer = lastAnswer
    .then(() => (isWanted() ? tryOut({ source, flags, text }) : undefined))
    .catch(() => undefined)
  lastAnswer = answer
  return answer
}
