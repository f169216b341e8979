// The outside fire-safety register, to which the platform passes patrols on, and the accounts bound to it.
import * as api from '../../src/areas/inspection/api.ts'
import { answer, refuse, Said } from '../answer.ts'
import { knownBuilding } from './buildings.ts'
import { same } from '../ids.ts'
import { baseconfig } from '../../edition/edition.ts'
import { HOUR } from '../time.ts'

const accounts = new Map<number, string>([[203, 'xinghe-plaza']])

/** A bound building's records are passed on an hour after they were saved. */
export const isPassedOn = (bid: number, saved: number) => accounts.has(bid) && saved < Date.now() - HOUR

/** The demo register's own half of the key; it opens what the application's default key closes, and nothing else. */
const half = BigInt('0x'
  + '887aad10fd2e5fd3d29e8e643ac0366b44a49bb82b5a640e975b62403358ff3db5cbe203587c4329b9ba86e1ec5c154958267ebcd5703b57598f333f9b69380a'
  + '91dea295414b112fd2cdb427a9361d76c9c5d5fef993373c9f010aa853c78a69462d3a38154f6ab50c582daba2fc61916a4841a6253728c4d9f81be8a0bd5b81')
const modulus = BigInt(`0x${baseconfig().registerKey}`)

function power(base: bigint, exponent: bigint) {
  let result = 1n
  for (; exponent; exponent >>= 1n, base = base * base % modulus) if (exponent & 1n) result = result * base % modulus
  return result
}
/** The text in a block: 00 02, random bytes, 00, then the text. */
function decrypt(hex: string) {
  if (!/^[\da-f]{256}$/i.test(hex)) return
  const block = Buffer.from(power(BigInt(`0x${hex}`), half).toString(16).padStart(256, '0'), 'hex')
  const end = block.indexOf(0, 2)
  return block[0] === 0 && block[1] === 2 && end > 9 ? block.subarray(end + 1).toString() : undefined
}

answer(api.registerAccount, ({ bid }, who) => {
  const building = knownBuilding(bid, who)
  const account = accounts.get(building.bid)
  return account ? { account, buildingName: building.buildingName } : null
})
answer(api.bindAccount, ({ bid, account, pwd, resUser, resPwd }, who) => {
  const building = knownBuilding(bid, who)
  if (decrypt(resUser) !== account || decrypt(resPwd) !== pwd) refuse('账号信息校验失败！')
  if (pwd !== 'demo1234') refuse('户籍化账号或密码错误！')
  accounts.set(building.bid, account)
})
answer(api.releaseAccount, ({ bid, account }, who) => {
  const building = knownBuilding(bid, who)
  if (!same(accounts.get(building.bid), account)) refuse('该建筑没有绑定此账号！')
  accounts.delete(building.bid)
  return new Said('解绑成功')
})
