const LABELS = {
  质量: ['好', '符合要求', '细节到位', '有少量疏漏', '需要返工'],
  速度: ['快', '按时完成', '略有延误', '严重超期'],
  态度: ['积极主动', '认真负责', '乐于助人', '有待改进'],
  沟通: ['表达清楚', '反馈及时', '通知到位', '信息不全'],
  协作: ['配合默契', '分工明确', '主动补位'],
  创新: ['思路新颖', '方法实用', '值得推广'],
  成本: ['节约开支', '预算之内', '超出预算'],
  安全: ['操作规范', '存在隐患'],
}

/** The phrases that users can choose for an evaluation, by category. */
export const phraseTree = Object.entries(LABELS).map(([label, phrases], index) => ({
  label,
  value: `${index + 1}`,
  children: phrases.map((phrase, position) => ({ label: phrase, value: `${index + 1}0${position + 1}` })),
}))

/** Returns the phrases with these labels, in the format in which an evaluation stores them. */
export const chosenPhrases = (...labels: string[]) =>
  phraseTree.flatMap(({ label: parentLabel, value: parentValue, children }) =>
    children
      .filter(({ label }) => labels.includes(label))
      .map((phrase) => ({ ...phrase, parentValue, parentLabel })),
  )
