// The control kit's rows, tabs and switches hear taps alone: Enter and the space bar tap them.
const TAPPED = '[role=button], [role=tab], [role=switch]'

addEventListener('keydown', (event) => {
  const { key, repeat, target } = event
  if (!['Enter', ' '].includes(key) || !(target instanceof HTMLElement) || target instanceof HTMLButtonElement || !target.matches(TAPPED)) return
  event.preventDefault()
  if (!repeat) target.click()
})
