// Keys at a desk. The control kit's rows, tabs and switches hear taps alone: Enter and the space bar tap them, and arrows lead
// from tab to tab.
const TAPPED = ':is([role=button], [role=tab], [role=switch], input[readonly]):not(button)'

addEventListener('keydown', (event) => {
  const { key, repeat, target } = event
  if (!(target instanceof HTMLElement)) return
  if (key === 'Enter' && repeat && !target.matches('textarea, [contenteditable]')) {
    event.preventDefault() // a held key taps once, or it would agree to the question that it has opened
    event.stopPropagation()
  } else if (['Enter', ' '].includes(key) && target.matches(TAPPED)) {
    event.preventDefault()
    if (!repeat) target.click()
  } else if (target.matches('[role=tab]')) {
    const next = key === 'ArrowRight' ? target.nextElementSibling : key === 'ArrowLeft' && target.previousElementSibling
    if (!(next instanceof HTMLElement && next.matches('[role=tab]'))) return
    next.click()
    next.focus()
  }
}, true)
