// The kinds of extinguisher, by their codes.
export const carriages = [{ text: '手提式', value: '1' }, { text: '推车式', value: '2' }]
export const fillers = [
  { text: '水基', value: '1', units: 'L' }, { text: '泡沫', value: '2', units: 'L' }, { text: '干粉', value: '3', units: 'KG' },
  { text: '二氧化碳', value: '4', units: 'KG' }, { text: '洁净气体', value: '5', units: 'KG' },
]
