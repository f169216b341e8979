// The way into a team.
export { default as guide } from './guide.vue'
export { default as creatTeam } from './creatTeam.vue'
export { default as creatTeamCompleted } from './creatTeamCompleted.vue'
export { default as joinTeam } from './joinTeam.vue'
export { default as joinTeamCompleted } from './joinTeamCompleted.vue'
export { default as joinTeamResult } from './joinTeamResult.vue'
