// Adds bar charts, line charts and gauges to the chart library. Also adds the titles, axes and tools that
// administrators can set for these charts. Import this file together with `ChartBox`, unless you only need
// pie charts.
import { BarChart, GaugeChart, LineChart } from 'echarts/charts'
import { GridComponent, TitleComponent, ToolboxComponent, VisualMapComponent } from 'echarts/components'
import { use } from 'echarts/core'

use([BarChart, GaugeChart, LineChart, GridComponent, TitleComponent, ToolboxComponent, VisualMapComponent])
