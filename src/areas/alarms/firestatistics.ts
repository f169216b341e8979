export { default as firestatisticsdetail } from './firestatisticsdetail.vue'
