import { HOUSE_PAPERS } from './deploymentTexts'
import type { FieldName, SignUp } from './signUp'

export type SlotName = 'card' | 'prove' | 'house' | 'live'

export interface PictureSlot {
  /** The field that stores the file ids of the pictures, joined by ",". */
  field: FieldName
  /** The code with which sample pictures are requested from the server. */
  sampleType: string
  requirements: string[]
}

export const pictureSlots: Record<SlotName, PictureSlot> = {
  card: {
    field: 'idCardFileId',
    sampleType: '1',
    requirements: [
      '1.提供学生本人出生证明页（中国籍及外籍学生均提供）',
      '2.提供户口薄学生本人页（中国大陆学生）',
      '3.提供学生本人港澳台通行证正面（港澳台学生）',
      '4.提供学生本人护照内页（非中国籍学生）',
    ],
  },
  prove: {
    field: 'guardianFileId',
    sampleType: '6',
    requirements: [
      '1.提供户口薄监护人本人页（中国大陆监护人）',
      '2.提供监护人本人港澳台通行证正面（港澳台监护人）',
      '3.提供监护人本人护照内页（非中国籍监护人）',
      '4.提供监护人本人结婚证内页',
      '5.如离异，提供监护人本人离婚协议内页',
    ],
  },
  house: { field: 'houseCertificateFileId', sampleType: '4', requirements: [HOUSE_PAPERS] },
  live: { field: 'liveCardFileId', sampleType: '3', requirements: ['1.提供居住证正面照片'] },
}

export const slotNames = Object.keys(pictureSlots) as SlotName[]

export const fileIdsIn = (signUp: SignUp, slot: SlotName): string[] =>
  (signUp[pictureSlots[slot].field] ?? '').split(',').filter(Boolean)

export const MOST_PICTURES = 5
const LARGEST_BYTES = 5 * 1024 * 1024
const TYPES = ['image/jpeg', 'image/png', 'image/bmp']

const isPicture = ({ type }: File) => TYPES.includes(type)
/** Returns true for a picture that the server would refuse because of its size. */
export const isTooLarge = (file: File): boolean => isPicture(file) && file.size > LARGEST_BYTES

/**
 * Returns the chosen files that can be uploaded, and whether others were left out because of their type or
 * size. One bad file does not affect the others.
 */
export function checkPictureFiles(files: File[]): {
  accepted: File[]
  hasOtherFiles: boolean
  hasLargePictures: boolean
} {
  const pictures = files.filter(isPicture)
  const accepted = pictures.filter((file) => !isTooLarge(file))
  return {
    accepted,
    hasOtherFiles: pictures.length < files.length,
    hasLargePictures: accepted.length < pictures.length,
  }
}
