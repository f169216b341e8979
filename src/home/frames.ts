export { default as discoverhome } from './discoverhome.vue'
export { default as examinationMain } from './examinationMain.vue'
export { default as knowledgebasebox } from './knowledgebasebox.vue'
