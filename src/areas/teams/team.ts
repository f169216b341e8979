// The current team: its members, and the way to another one.
export { default as changeteam } from './changeteam.vue'
export { default as perlist } from './perlist.vue'
