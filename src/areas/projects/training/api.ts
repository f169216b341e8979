import { get, post, type Id } from '../../../core/request'

// Trainings of a project's customer. The calls name the device projects in their own way.

export interface TrainingProject { projectId: Id, projectName?: string, projectCode?: Id }
export const trainingProjects = get<{ search: string, page: number, limit: number }, TrainingProject[]>('/platform/ganged/training/project/list')

/** What a new training says. */
interface NewTraining {
  projectId: Id
  projectName?: string
  trainingVenue: string
  trainingContent: string
  remark: string
  speaker: string
}
export interface Training extends Partial<NewTraining> {
  trainingId: Id
  projectCode?: Id
  createTime?: string
  /** Empty until it is finished. */
  endTime?: string | null
  /** The address of the page on which people check in, in the training's own record. */
  signPath?: string
}
export const trainings = get<{ projectId: Id, page: number, limit: 10 }, Training[]>('/platform/ganged/training/list')
const changed = { changes: () => [trainings, trainingDetail] }
export const addTraining = post<NewTraining>('/platform/ganged/training/add', { timeout: 10000, ...changed })

interface OfTraining { projectId: Id, trainingId: Id }
export const trainingDetail = get<OfTraining, Training>('/platform/ganged/training/detail')
/** `path` is the signature of the customer's representative. */
export const finishTraining = post<OfTraining & { projectName?: string, path: string }>('/platform/ganged/training/finish', changed)
export const deleteTraining = post<OfTraining>('/platform/ganged/training/delete', changed)

export interface CheckIn { userName?: string, userDuty?: string, userPhone?: string }
export const checkIns = get<{ trainingId: Id, page: number, limit: number }, CheckIn[]>('/platform/ganged/training/sign/list')
