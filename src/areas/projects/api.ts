import { get, type Id } from '../../core/request'

// Device projects: a customer gets devices, which are tested in the warehouse and then installed

export interface ProjectRecord { pcid: Id, name?: string }
export const projectList = get<{ search: string, page: number, limit: number, flowstatus: '' }, ProjectRecord[]>('/platform/ganged/project/getProjectList')

/** The devices of one class, brand, model and range that a project takes. */
export interface DeviceGroup {
  pcid: Id
  /** The class of its devices: see `classes.ts`. */
  type: Id
  typeName?: string
  brand?: Id
  brandName?: string
  model?: Id
  modelName?: string
  rangeName?: string
  /** How many devices it takes, and how many of them have been tested. */
  number?: Id
  checkedNum?: Id
  typeId?: Id
  /** The platform's system type of these devices. */
  stype?: Id
  supplier_id?: Id
}

/** A device of a project. Until it is installed it stands in a building that holds all of them, with a made-up place. */
export interface ProjectDevice {
  /** Its key within the projects. */
  dsid: Id
  pcid?: Id
  type?: Id
  typeName?: string
  stype?: Id
  devno?: Id
  /** The user code of a terminal. */
  devnoHost?: Id | null
  /** Its data card. */
  sim?: Id | null
  /** Its hardware number, a terminal's CCCF number. */
  sn?: Id | null
  /** The number of the water cabinet that it is bound to, and then `did` is that cabinet's. */
  bindingSn?: Id | null
  did?: Id | null
  /** A cabinet's DTU and who supplied it. */
  waterno?: Id | null
  dtu?: Id | null
  /** A terminal's host: brand, series and method. */
  brandid?: Id | null
  catena?: string | null
  method?: Id | null
  /** 0 untested, 1 awaiting its test, 2 passed, 3 failed. */
  teststatus?: Id
  bid?: Id | null
  buildingName?: string
  floor?: Id | null
  devtype?: Id | null
  devtypename?: string | null
  /** Where it hangs; `UNPLACED` before that. */
  comment?: string | null
  /** The address of the photo taken there: in the install list, and in the device's own record. */
  installPicUrls?: string | null
  installpictureurl?: string | null
}
export const UNPLACED = '待补全'

/** The id of the water cabinet with this number; nothing where there is none. */
export const cabinetId = get<{ bindingSn: Id }, Id>('/platform/ganged/project/getPointId')
