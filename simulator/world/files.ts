// All stored files: the samples in `sampleFiles/`, whose ids are used in seeds, and the files that were
// uploaded.
import type { GatewayName } from '../gateways/hosts'
import { voiceBase64 } from '../phone/screens/sampleMedia'
import type { Db } from './db'
import { admissionPapers } from './sampleFiles/admissionPapers'
import { applicationIcons } from './sampleFiles/applicationIcons'
import { cardTemplatePictures } from './sampleFiles/cardTemplates'
import { categoryPictures } from './sampleFiles/categoryPictures'
import { designPictures } from './sampleFiles/designPictures'
import { documents } from './sampleFiles/documents'
import { logos } from './sampleFiles/logos'
import { portraits } from './sampleFiles/portraits'
import { scenes } from './sampleFiles/scenes'

export interface StoredFile {
  fileId: string
  fileName: string
  fileType: string
  bytes: Uint8Array<ArrayBuffer>
  /** The other fields of the upload request, as they were sent. */
  meta: Record<string, unknown>
  /** The gateway to which the file was uploaded. The samples belong to the registry. */
  gateway: GatewayName
}

const pictures = {
  ...portraits,
  ...logos,
  ...categoryPictures,
  ...applicationIcons,
  ...designPictures,
  ...scenes,
  ...cardTemplatePictures,
  ...admissionPapers,
}

export const samplePictureIds = Object.keys(pictures)

const samples = new Map(Object.entries(documents))
for (const [id, content] of Object.entries(pictures)) {
  samples.set(id, { fileName: `${id}.svg`, fileType: 'image/svg+xml', content })
}
// This sample is stored as Base64. Recordings that users upload are stored as bytes. Memos must be able to
// play both formats.
samples.set('voice-note', {
  fileName: 'voice-note.wav',
  fileType: 'audio/x-wav',
  content: voiceBase64(),
})

/**
 * What users have uploaded and deleted. Each simulated backend has its own copy of these changes, which all
 * its servers share. The sample files are the same for all backends.
 */
const changes = { uploaded: [] as StoredFile[], deletedIds: [] as string[], lastNumber: 0 }

function sampleFile(fileId: string): StoredFile | undefined {
  const sample = samples.get(fileId)
  if (!sample) return undefined
  const { content, ...names } = sample
  return { fileId, ...names, bytes: new TextEncoder().encode(content), meta: {}, gateway: 'registry' }
}

/** Returns the uploaded files that have not been deleted, oldest first. */
export const uploadedFiles = (db: Db): StoredFile[] => db(changes).uploaded

export function findFile(db: Db, fileId: string): StoredFile | undefined {
  if (db(changes).deletedIds.includes(fileId)) return undefined
  return uploadedFiles(db).find((file) => file.fileId === fileId) ?? sampleFile(fileId)
}

export function storeFile(db: Db, file: Omit<StoredFile, 'fileId'>): StoredFile {
  const stored = { ...file, fileId: `upload-${++db(changes).lastNumber}` }
  uploadedFiles(db).push(stored)
  return stored
}

export function deleteFile(db: Db, fileId: string): void {
  db(changes).uploaded = uploadedFiles(db).filter((file) => file.fileId !== fileId)
  db(changes).deletedIds.push(fileId)
}
