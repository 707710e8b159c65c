import { computed, ref, watch } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { gradeFieldOf } from '../../core/fields'
import { findSchools, type SchoolList } from '../requests'
import type { SignUpWizard } from '../useSignUp'

/** The schools that the pupil can choose from. For a transfer they are those of a grade, which is picked first. */
export function useSchools({ plan, signUp, batchNo, dictionaries }: SignUpWizard) {
  const gradeField = plan.family === 'transfer' ? gradeFieldOf(plan) : undefined
  if (gradeField) signUp.schoolGradeId ||= signUp.enrollSchoolGradeId

  const {
    value: found,
    failure,
    reload,
  } = useLoad(async (): Promise<SchoolList> => {
    if (gradeField) await dictionaries.entriesOf(gradeField.dictionary)
    if (gradeField && !signUp.schoolGradeId) return { schools: [] }
    return findSchools(plan, signUp, batchNo.value)
  })
  const schools = computed(() => found.value?.schools)

  /** It speaks about the pupil, so that it stays when another grade's answer lacks it. */
  const tip = ref('')
  watch(found, (list) => (tip.value = list?.tip || tip.value))

  function showSchoolsOfGrade() {
    // Those of the grade before must not be on offer while the new ones are on their way.
    found.value = undefined
    void reload()
  }

  const chosen = computed(() => schools.value?.find(({ schoolId }) => schoolId === signUp.enrollSchoolId))

  /** Writes the choice down; false when none of these schools is chosen. */
  function takeChosen() {
    if (!chosen.value) return false
    signUp.enrollSchoolName = chosen.value.schoolName
    if (gradeField) signUp.enrollSchoolGradeId = signUp.schoolGradeId
    return true
  }

  return { gradeField, schools, tip, failure, reload, showSchoolsOfGrade, takeChosen }
}
