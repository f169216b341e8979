// Each area answers its own calls.
import './account.ts'
