// Alumni of whom the association has a record, but who have not joined it in the app yet.
export interface UnclaimedAlumnus {
  businessId: string
  name: string
  mobile: string
  year: string
  group: string
}

export const unclaimedAlumni: UnclaimedAlumnus[] = [
  {
    businessId: 'alumnus-file-1',
    name: '陈杰',
    mobile: '13800000004',
    year: '2008届',
    group: '高三（2）班',
  },
  {
    businessId: 'alumnus-file-2',
    name: '陈杰',
    mobile: '13900007315',
    year: '2011届',
    group: '高三（5）班',
  },
  {
    businessId: 'alumnus-file-3',
    name: '许宁',
    mobile: '13800000019',
    year: '2012届',
    group: '高三（1）班',
  },
]
