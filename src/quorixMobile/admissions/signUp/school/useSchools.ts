import { computed, ref, shallowRef } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { getDictListByType, type DictEntry } from '../../../foundation/api/systemApi'
import { findSchools } from '../requests'
import type { SignUpWizard } from '../useSignUp'

/** The schools that the pupil can choose from. For a transfer they are those of a grade, which is picked here too. */
export function useSchools({ plan, signUp, batchNo }: SignUpWizard) {
  const needsGrade = plan.family === 'transfer'
  const grades = shallowRef<DictEntry[]>([])
  const tip = ref('')
  if (needsGrade) signUp.schoolGradeId ||= signUp.enrollSchoolGradeId

  async function loadGrades() {
    const code = plan.planType === '0' ? 'child_grade_type' : 'middle_grade_type'
    grades.value = (await getDictListByType(code)).data ?? []
  }

  const {
    value: schools,
    networkType,
    reload,
  } = useLoad(async () => {
    if (needsGrade && !grades.value.length) await loadGrades()
    if (needsGrade && !signUp.schoolGradeId) return []
    const found = await findSchools(plan, signUp, batchNo.value)
    if (found.tip) tip.value = found.tip
    return found.schools
  })

  function chooseGrade({ value, label }: DictEntry) {
    Object.assign(signUp, { schoolGradeId: value, enrollSchoolGradeName: label })
    // Those of the grade before must not be on offer while the new ones are on their way.
    schools.value = undefined
    void reload()
  }

  const chosen = computed(() => schools.value?.find(({ schoolId }) => schoolId === signUp.enrollSchoolId))

  /** Writes the choice down; false when none of these schools is chosen. */
  function takeChosen() {
    if (!chosen.value) return false
    signUp.enrollSchoolName = chosen.value.schoolName
    if (needsGrade) signUp.enrollSchoolGradeId = signUp.schoolGradeId
    return true
  }

  return { needsGrade, grades, schools, tip, networkType, reload, chooseGrade, takeChosen }
}
