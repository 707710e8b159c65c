import { computed, ref, watch } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { createTransferGradeField } from '../../core/fields'
import { findSchools, type SchoolList } from '../requests'
import type { SignUpWizard } from '../useSignUp'

/**
 * Loads the schools that the parent can choose from. For a transfer, the parent picks a grade first, and only
 * the schools with this grade are listed.
 */
export function useSchools({ plan, signUp, batchNo, dictionaries }: SignUpWizard) {
  const gradeField = plan.family === 'transfer' ? createTransferGradeField(plan) : undefined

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

  /**
   * The server's note about the pupil. It stays visible when the user picks another grade, even if the new
   * response does not contain it.
   */
  const tip = ref('')
  watch(found, (list) => (tip.value = list?.tip || tip.value))

  function showSchoolsOfGrade() {
    // Removes the schools of the previous grade. Otherwise the user could choose one of them while the new
    // list is loading.
    found.value = undefined
    void reload()
  }

  const chosen = computed(() => schools.value?.find(({ schoolId }) => schoolId === signUp.enrollSchoolId))

  /** Writes the chosen school into the sign-up. Returns false if none of the listed schools is chosen. */
  function takeChosen() {
    if (!chosen.value) return false
    signUp.enrollSchoolName = chosen.value.schoolName
    if (gradeField) signUp.enrollSchoolGradeId = signUp.schoolGradeId
    return true
  }

  return { gradeField, schools, tip, failure, reload, showSchoolsOfGrade, takeChosen }
}
