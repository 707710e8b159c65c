import { businessClient } from '@/smallModules/clients'

/** A PNG data URL from the page's camera, or the bare Base64 text of the shell's photo. */
interface FacePhoto {
  image: string
}

export const faceApi = {
  uploadFacePhoto: (photo: FacePhoto) => businessClient.post('/basic/auth/user/uploadFacePhoto', photo),
  checkFacePhoto: (photo: FacePhoto) => businessClient.post('/basic/auth/user/checkFacePhoto', photo),
}
