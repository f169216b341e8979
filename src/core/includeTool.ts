// The names of kept pages, joined by commas.
const names = (list: string) => [...new Set(list ? list.split(',') : [])]

export const pushIncludeArr = (list: string, name: string) => [...new Set([...names(list), name])].join()
export const popIncludeArr = (list: string, name: string) => names(list).filter(other => other !== name).join()
