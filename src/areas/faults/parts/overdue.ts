import type { Id } from '../../../core/request'

/** Whether an untreated fault has waited for the rule's minutes or longer. Without a rule or a time nothing is overdue; 0 is no rule. */
export function isOverdue(createTimeU?: Id | null, ruleTime?: Id | null) {
  const limit = parseInt(String(ruleTime), 10)
  const since = parseInt(String(createTimeU), 10)
  return limit !== 0 && (Date.now() - since) / 60_000 >= limit
}
