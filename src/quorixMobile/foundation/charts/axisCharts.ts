// Bars, lines and gauges, with titles, axes and what else designers set. Import this file beside `ChartBox`; a page
// that only draws pies does without it.
import { BarChart, GaugeChart, LineChart } from 'echarts/charts'
import { GridComponent, TitleComponent, ToolboxComponent, VisualMapComponent } from 'echarts/components'
import { use } from 'echarts/core'

use([BarChart, GaugeChart, LineChart, GridComponent, TitleComponent, ToolboxComponent, VisualMapComponent])
