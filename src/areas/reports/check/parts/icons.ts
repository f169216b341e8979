import type { IconId } from '../../../../kit/icons/sprite'

/** By the kind of a system. */
export const itemicon: Record<string, IconId> = {
  1: 'icon-yangan', 2: 'icon-dianqi', 3: 'icon-o-keranqiti', 4: 'icon-miehuoqi', 5: 'icon-safe', 11: 'icon-xiaohuoshuan', 12: 'icon-watersys-tijian', 13: 'icon-qitigangping',
  14: 'icon-shuixitong', 15: 'icon-shuixitong', 16: 'icon-o-watersys', 19: 'icon-fanghuomen', 21: 'icon-guangbo', 22: 'icon-zhaoming', 23: 'icon-dianyuan', 24: 'icon-yuyindianhua', 25: 'icon-o-qita',
}
