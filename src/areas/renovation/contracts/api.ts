import { get, post, type Id } from '../../../core/request'
import type { AppBuildingRow, BuildingQuery } from '../../../shared/api'

// Contracts

/** `status`: 0 being signed, 1 its points are recorded, 2 void, 3 its points are tested, 4 done. */
export interface ContractState {
  status?: Id
  /** 1: party A has signed the document. */
  documentStatus?: Id
}
export interface ContractRecord extends ContractState {
  contractId: Id
  /** Party A. */
  owner?: string | null
  /** 0: the user may void it while it is being signed. */
  permissions?: Id
  /** Its sum, after any discount. */
  discount?: Id
  starttime?: string
  endtime?: string
  /** Of the contact person. */
  phone?: string
}
/** Equipment that a contract has bought. It goes back to the platform with every field that it came with. */
export interface ContractItem {
  offerId: Id
  name?: string
  num?: Id
}
interface ContractList {
  /** Whether the user may change prices. */
  manager?: boolean
  contractList?: ContractRecord[] | null
}
export const contractList = get<{ page: number, limit: number }, ContractList>('/platform/contract/base/getContractList')
export const contractStatus = get<{ contractId: Id }, ContractState & { bid?: Id, offer?: ContractItem[] | null }>('/platform/contract/base/contractStatus')
/** What a contract comes to, its row shows by itself (`parts/news.ts`). */
export const steps = { changes: (done: boolean) => done ? [] : [contractList] }
/** Only while it is being signed. A refusal brings the state that the contract has come to. */
export const voidContract = post<{ contractId: Id }>('/platform/contract/base/changeSigned', steps)

/** A page of the contract's document, as a picture. */
interface DocumentPage { thumbFileUrl: string }
export const contractDocument = get<{ contractId: Id }, DocumentPage[]>('/platform/contract/base/getDoucment')

// Prices

export interface QuoteItem { offerId: Id, offerName?: string, price?: Id | null }
export interface QuoteGroup { typeName?: string, optionList?: QuoteItem[] | null }
interface PriceList { offerResultList?: QuoteGroup[] | null }

export const contractBuildings = get<BuildingQuery, AppBuildingRow[]>('/platform/contract/base/building/list')
/** The price list of a building: to be changed, and to buy from. */
export const offers = get<{ bid: Id }, PriceList>('/platform/contract/offer/list')
export const cartOffers = get<{ bid: Id }, PriceList>('/platform/contract/offer/building/list')
export const addOffer = post<{ bid: Id, name: string, price: string }>('/platform/contract/offer/add', { changes: () => [offers, cartOffers] })
export const updateOffer = post<{ bid: Id, name?: string, price: string, offerId: Id }>('/platform/contract/offer/update', { changes: () => [offers, cartOffers] })

// Signing

export const companies = get<{ keyword: string }, { items?: { name?: string }[] | null }>('/platform/contract/base/getCompanyList')

export interface SignOrder {
  owner: string
  linkman: string
  phone: string
  starttime: string
  endtime: string
  bid: Id
  /** The sum of the items, and what is to be paid. */
  price: string
  discount: string
  items: { offerId: Id, num: number, tprice: number }[]
}
export const signOrder = post<SignOrder>('/platform/contract/base/signOrder', { changes: () => [contractList, cartOffers] })
