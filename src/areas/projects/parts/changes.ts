// Whether the lists of trainings and of devices to install load anew when the user comes back to them. The mark lies in the
// phone's storage; only the text "null" says that nothing has changed.
const MARK = 'isRefesh'

export const markChanged = () => localStorage.setItem(MARK, 'true')

/** For `onReturn`: loads what has changed, once. */
export const loadChanges = (load: () => unknown) => () => {
  if (localStorage.getItem(MARK) === 'null') return
  localStorage.setItem(MARK, 'null')
  load()
}
