// Each area answers its own calls.
import './account.ts'
import './agreements.ts'
import './alarms.ts'
import './ganged.ts'
import './buildings.ts'
import './teams.ts'
import './home.ts'
import './news.ts'
