/**
 * The dictionaries of the sign-up form. A dictionary is a list of options, each with a code and a label. Some
 * codes change how the form behaves: see `src/quorixMobile/admissions/core/`.
 */
const lists: Record<string, [value: string, label: string][]> = {
  idCardType: [
    ['1', '居民身份证'],
    ['2', '港澳台居民通行证'],
    ['3', '护照'],
    ['4', '其他证件'],
  ],
  sex: [
    ['1', '男'],
    ['2', '女'],
  ],
  student_area: [
    ['1', '香港'],
    ['2', '澳门'],
    ['3', '台湾'],
    ['4', '国外'],
  ],
  custody_relation_type: [
    ['1', '父亲'],
    ['2', '母亲'],
    ['3', '祖父母'],
    ['4', '外祖父母'],
    ['5', '其他监护人'],
  ],
  house_own_type: [
    ['0', '自有房产'],
    ['1', '租赁房屋'],
  ],
  house_own_property_type: [
    ['1', '国有产权'],
    ['2', '地产'],
    ['3', '军产'],
    ['4', '其他'],
  ],
  house_own_no_type: [
    ['1', '房屋产权证'],
    ['2', '不动产权证书'],
    ['3', '购房合同'],
  ],
  territory_type: [
    ['0', '江城市户籍'],
    ['1', '非江城市户籍'],
  ],
  district_location: [
    ['linjiang', '临江区'],
    ['wanghu', '望湖区'],
    ['dongling', '东陵区'],
    ['xidu', '西渡区'],
    ['beijin', '北津区'],
    ['baisha', '白沙县'],
  ],
  child_grade_type: [
    ['grade-2', '二年级'],
    ['grade-3', '三年级'],
    ['grade-4', '四年级'],
    ['grade-5', '五年级'],
    ['grade-6', '六年级'],
  ],
  middle_grade_type: [
    ['grade-7', '七年级'],
    ['grade-8', '八年级'],
    ['grade-9', '九年级'],
  ],
}

export const admissionDictionaries = Object.entries(lists).flatMap(([type, entries]) =>
  entries.map(([value, label]) => ({ id: `${type}-${value}`, type, parent: '', value, label, leaf: true })),
)
