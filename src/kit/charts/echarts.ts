// The parts of the chart library that our charts are made of. They arrive with the first chart.
import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { DataZoomSliderComponent, GridComponent, MarkAreaComponent, MarkLineComponent, TooltipComponent } from 'echarts/components'
import { env, init, use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

use([BarChart, LineChart, PieChart, DataZoomSliderComponent, GridComponent, MarkAreaComponent, MarkLineComponent, TooltipComponent, SVGRenderer])

// At a desk, Firefox hides from the library that it takes fingers: sliders stood still.
env.touchEventsSupported ||= navigator.maxTouchPoints > 0

export { init }
