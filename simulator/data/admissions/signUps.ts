export interface StoredSignUp {
  userId: string
  family: 'firstYear' | 'transfer'
  planType: string
  batchNo: string
  /** The fields of the form, as the page has sent them. */
  signUp: Record<string, unknown>
}

/** A sign-up that the admissions office has rejected. The parents have to correct it and send it again. */
const refused = {
  id: 'sign-up-1',
  auditStatus: '2',
  auditComment: '审核未通过：房屋产权证照片不清晰，无法核对房屋坐落地址，请重新上传后再次提交。',
  studentName: '陈雨桐',
  studentSex: '2',
  studentSexName: '女',
  studentCardType: '1',
  studentCardTypeName: '居民身份证',
  idCard: '420104201409232043',
  birthDay: '2014-09-23 00:00:00',
  contactNumber: '13800000042',
  nativePlace: '江城市东陵区松涛路66号4栋1单元302室',
  graduateSchoolName: '江城市松涛路小学',
  idCardFileId: 'paper-birth,paper-household',
  fatherName: '陈志远',
  fatherCardType: '1',
  fatherCardTypeName: '居民身份证',
  fatherIdCard: '420104198609221010',
  custodyOneRelationType: '1',
  custodyOneRelationTypeName: '父亲',
  fatherKinshipDescription: '',
  motherName: '苏婉清',
  motherCardType: '1',
  motherCardTypeName: '居民身份证',
  motherIdCard: '420102198705091030',
  custodyTwoRelationType: '2',
  custodyTwoRelationTypeName: '母亲',
  motherKinshipDescription: '',
  guardianFileId: 'paper-household,paper-marriage',
  houseOwnType: '0',
  houseOwnTypeName: '自有房产',
  houseOwnPropertyType: '1',
  houseOwnPropertyTypeName: '国有产权',
  houseCertificateUserName: '陈志远',
  houseOwnUserCardType: '1',
  houseOwnUserCardTypeName: '居民身份证',
  houseOwnUserIdCard: '420104198609221010',
  houseOwnRelationType: '1',
  houseOwnRelationTypeName: '父亲',
  districtId: 'dongling',
  districtName: '东陵区',
  houseOwnNoType: '2',
  houseOwnNoTypeName: '不动产权证书',
  houseOwnNo: '20190031582',
  houseCertificateAddress: '东陵区松涛路66号4栋1单元302室',
  houseCertificateFileId: 'paper-certificate',
  liveCardFileId: '',
  studentCode: null,
  enrollSchoolId: 'school-qinghu',
  enrollSchoolName: '江城市青湖九年一贯制学校（初中部）',
}

/** Has at most one entry for each user, plan and batch. */
export const storedSignUps: StoredSignUp[] = [
  { userId: 'user-pupil-middle', family: 'firstYear', planType: '1', batchNo: '2', signUp: refused },
]
