// Provinces, cities and counties, by their codes.
import { areaList } from '@vant/area-data'

// The districts of a city that is a province stand in stored addresses below this name.
const districts = Object.fromEntries(['110100', '120100', '310100', '500100'].map(code => [code, '市辖区']))
export const regions = { ...areaList, city_list: { ...areaList.city_list, ...districts } }

const { province_list: provinces, city_list: cities, county_list: counties } = regions
/** The names of an area: province, city and county. */
export const namesOf = ([province = '', city = '', county = '']: string[]) => [provinces[province], cities[city], counties[county]].map(name => name ?? '')

/** Names of groups, not of cities. */
const groups = ['市辖区', '县', '省直辖县', '自治区直辖县级行政区划']
/** The city in which an address of the area is looked for. */
export function cityOf(area: string[]) {
  const [province = '', city = ''] = namesOf(area)
  return groups.includes(city) ? province : city
}
