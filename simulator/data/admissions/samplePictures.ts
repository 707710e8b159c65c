/** The example pictures that parents see before they upload a document, by the code of the document type. */
export const samplePictures: Record<
  string,
  { comment: string; pictures: [img: string, imgTitle: string][] }
> = {
  1: {
    comment: '请将证件平放后拍摄，四角完整、文字清晰，不得遮挡或涂改。',
    pictures: [
      ['paper-birth', '出生医学证明'],
      ['paper-household', '户口簿学生本人页'],
      ['paper-permit', '港澳台通行证正面'],
      ['paper-passport', '护照内页'],
    ],
  },
  3: {
    comment: '居住证须在有效期内。',
    pictures: [['paper-residence', '居住证正面']],
  },
  4: {
    comment: '房屋产权证与购房合同任选其一，地址及编号必须清晰可见。',
    pictures: [
      ['paper-certificate', '不动产权证书内页'],
      ['paper-contract', '购房合同中载明地址及编号的页面'],
    ],
  },
  6: {
    comment: '两位监护人的证件均需上传。',
    pictures: [
      ['paper-household', '户口簿监护人本人页'],
      ['paper-marriage', '结婚证内页'],
    ],
  },
}
