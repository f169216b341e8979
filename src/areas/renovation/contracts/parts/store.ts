// What one contract screen leaves for another.
import { defineModule } from '../../../../core/store'
import type { Cart } from './cart'

export const { state: secondDecoration, set: setsecondDecoration, kept: keptsecondDecoration } = defineModule(() => ({
  /** The cart that a contract is made of, kept under its building. */
  quotesDetails: undefined as Cart | undefined,
}))
