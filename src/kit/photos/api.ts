import { changesNothing, post } from '../../core/request'
import type { UploadEntry } from './photo'

export const uploadImage = post<FormData, UploadEntry[]>('/platform/upload/image', { timeout: 10000, ...changesNothing })
