// A pattern that doesn't match has tried every way of dividing the text among its repetitions. With a repetition of
// repetitions, like "(a+)+$", each further letter doubles their number.

/** Worth some 20 ms on an old phone. */
const MOST_STEPS = 1e7

const PIECES =
  /\\[\s\S]|\[(?:\\[\s\S]|[^\]\\])*\]|\((?:\?(?:[:=!]|<[=!]|<[^>]*>))?|[*+?]\??|\{\d+(?:,\d*)?\}\??|[\s\S]/g

/** Endless where a group that can match in several ways is itself repeated. */
function countRepetitions(source: string): number {
  let repetitions = 0
  let isLastVaried = false
  let isGroupVaried = false
  const outerGroups: boolean[] = []
  for (const piece of source.match(PIECES) ?? []) {
    if (/^([*+?]|\{\d)/.test(piece)) {
      if (isLastVaried && piece[0] !== '?') return Infinity
      if (/^\{\d+\}/.test(piece)) continue
      repetitions++
      isGroupVaried = true
    } else if (piece[0] === '(') {
      outerGroups.push(isGroupVaried)
      isGroupVaried = false
    } else if (piece === '|') isGroupVaried = true
    isLastVaried = piece === ')' && isGroupVaried
    if (piece === ')') isGroupVaried ||= outerGroups.pop() ?? false
  }
  return repetitions
}

/** Whether judging the text could hold up the page. */
export const mayTakeLong = ({ source }: RegExp, text: string): boolean =>
  (text.length + 1) ** (countRepetitions(source) + 1) > MOST_STEPS
