// All settings of a build. Another edition is another `companyCode`; whatever else a host must set comes from the
// environment of the build (VITE_…), and without it the platform is the page's own origin.

export interface EditionEntry {
  /** The root of the edition's web pages; links are made by appending a path that begins with "/". */
  url: string
  /** Names the edition's picture folder, static/images/<companyId>/. */
  companyId: string
  platformName: string
  companyName?: string
  nickName?: string
}

interface BaseConfig extends EditionEntry {
  SERVERROOT: string
  WEBURL: string
  shopversion: string
  version: string
  companyCode: string
  /** Where the agreements of the maker's own edition lie. */
  agreementUrl: string
  supportPhone: string
  servicePhone: string
  knowledgeUrl: string
  mapKey: string
  /** The tiles of the map, by zoom and place: an address with {z}, {x}, {y} and {key}. */
  mapTiles: string
  /** Whose map it is. */
  mapOwner: string
  /** Finds places and addresses. */
  geocoder: string
  /** The root of the public address service, which knows the streets of each county. */
  addressService: string
  /** The public key of the outside fire-safety register: its modulus, in 256 hexadecimal digits. */
  registerKey: string
}

const env: Record<string, string | undefined> = import.meta.env ?? {}
const companyCode = env.VITE_EDITION ?? 'Q4RM'
const SERVERROOT = env.VITE_SERVERROOT ?? globalThis.location?.origin ?? ''

const own: EditionEntry = { url: env.VITE_WEBURL ?? SERVERROOT, companyId: 'qev', platformName: 'Velnor云', companyName: env.VITE_COMPANY_NAME ?? 'Velnor科技有限公司', nickName: 'Velnor' }

function firm(code: string, companyId: string, platformName: string, names: Partial<EditionEntry> = {}): EditionEntry {
  return { url: env[`VITE_WEBURL_${code}`] ?? SERVERROOT, companyId, platformName, ...names }
}

const editions: Record<string, EditionEntry> = {
  Q4RM: own,
  b8Ne: firm('b8Ne', 'tavrin', 'Tavrin云'),
  '3tHu': firm('3tHu', 'vd', 'Vedra云'),
  '9zLa': firm('9zLa', 'kt', 'Kotal云'),
  WfPe: firm('WfPe', 'molvek', '消防云'),
  YdKo: firm('YdKo', 'druvala', 'Druvala云'),
  // It has no web pages yet.
  n2Xi: { ...firm('n2Xi', 'kelsund', 'Kelsund云'), url: 'TODO' },
  Gm6s: firm('Gm6s', 'fintaro', 'Fintaro消防物联网管理软件'),
  Hq5v: firm('Hq5v', 'borelund', 'Borelund云', { companyName: env.VITE_COMPANY_NAME_Hq5v ?? 'Borelund科技有限公司', nickName: 'Borelund' }),
  rT8c: firm('rT8c', 'castev', 'Castev消防云', { companyName: env.VITE_COMPANY_NAME_rT8c ?? 'Castev科技有限公司', nickName: 'Castev' }),
}

export function chooseWebUrl(code = companyCode): EditionEntry {
  return Object.hasOwn(editions, code) ? editions[code]! : own
}

export function baseconfig(code = companyCode): BaseConfig {
  const edition = chooseWebUrl(code)
  return {
    ...edition,
    SERVERROOT,
    WEBURL: edition.url,
    shopversion: '3.8.63',
    version: '3.8.63',
    companyCode: code,
    agreementUrl: env.VITE_AGREEMENT_URL ?? edition.url,
    supportPhone: env.VITE_SUPPORT_PHONE ?? '400-000-0119',
    servicePhone: env.VITE_SERVICE_PHONE ?? '400-000-0120',
    knowledgeUrl: env.VITE_KNOWLEDGE_URL ?? `${SERVERROOT}/knowledge/`,
    mapKey: env.VITE_MAP_KEY ?? '',
    mapTiles: env.VITE_MAP_TILES ?? `${SERVERROOT}/map/{z}/{x}/{y}.svg`,
    mapOwner: env.VITE_MAP_OWNER ?? '消防云平台示意图',
    geocoder: env.VITE_GEOCODER ?? `${SERVERROOT}/map/place`,
    addressService: env.VITE_ADDRESS_SERVICE ?? SERVERROOT,
    registerKey: env.VITE_REGISTER_KEY ?? 'b41b3476dc9a819aab176095d38c00590ce04cb000972da565386ee8d7a4cb0d954d89c8facfec90f03250801ab6631019d08c8f142e7ae8f664ea5a92f568bddce7000b5b1b4a7aa48891c6381ebd94b639ffd3342d898c31c0d3c44880c7e1870dc4156808814f209e7b856b2b3262c92f42c9eb01669bdb874dc9d9449da7',
  }
}
