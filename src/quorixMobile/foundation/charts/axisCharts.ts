// Adds bar charts, line charts and gauges to the chart library, with the titles, axes and tools that
// administrators can set. Import this file together with `ChartBox`. It is not needed for pie charts.
import { BarChart, GaugeChart, LineChart } from 'echarts/charts'
import { GridComponent, TitleComponent, ToolboxComponent, VisualMapComponent } from 'echarts/components'
import { use } from 'echarts/core'

use([BarChart, GaugeChart, LineChart, GridComponent, TitleComponent, ToolboxComponent, VisualMapComponent])
