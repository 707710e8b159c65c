interface School {
  schoolId: string
  schoolName: string
  level: 'primary' | 'middle'
  districtIds: string[]
  gradeIds: string[]
  schoolRemainCount: number
  stuEnrollCount: number
  /** If true, the school rejects every further sign-up. Parents only learn this when they save the form. */
  isFull?: boolean
}

const INNER_CITY = ['linjiang', 'wanghu', 'dongling', 'xidu', 'beijin']

/**
 * Some combinations of district and grade have no school, to test how the form shows an empty list. The
 * district 白沙县 has no school at all. No school admits pupils into the last grade of its level, for example
 * into the last year of primary school.
 */
export const schools: School[] = [
  {
    schoolId: 'school-xinghe',
    schoolName: '江城星河外国语小学',
    level: 'primary',
    districtIds: INNER_CITY,
    gradeIds: ['grade-2', 'grade-3', 'grade-4'],
    schoolRemainCount: 180,
    stuEnrollCount: 246,
  },
  {
    schoolId: 'school-yucai',
    schoolName: '江城育英实验小学',
    level: 'primary',
    districtIds: ['linjiang', 'wanghu'],
    gradeIds: ['grade-2', 'grade-3', 'grade-5'],
    schoolRemainCount: 120,
    stuEnrollCount: 87,
  },
  {
    schoolId: 'school-full',
    schoolName: '江城晨光双语学校（小学部）',
    level: 'primary',
    districtIds: INNER_CITY,
    gradeIds: ['grade-2', 'grade-4'],
    schoolRemainCount: 60,
    stuEnrollCount: 420,
    isFull: true,
  },
  {
    schoolId: 'school-bolin',
    schoolName: '江城柏林中学',
    level: 'middle',
    districtIds: INNER_CITY,
    gradeIds: ['grade-7', 'grade-8'],
    schoolRemainCount: 300,
    stuEnrollCount: 512,
  },
  {
    schoolId: 'school-qinghu',
    schoolName: '江城市青湖九年一贯制学校（初中部）',
    level: 'middle',
    districtIds: ['linjiang', 'dongling', 'xidu'],
    gradeIds: ['grade-7'],
    schoolRemainCount: 160,
    stuEnrollCount: 98,
  },
]

export const NINE_YEAR_TIP =
  '您的孩子目前就读于九年一贯制学校，可直接升入本校初中部；如报名其他学校，视为放弃直升资格。'
