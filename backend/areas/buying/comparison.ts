/** What the models are and have, and the vehicles of other brands that people compare them with. */
import type { CompareModelRecord, CompetitorRecord, ConfigParamRow } from '@/services/api/comparison'
import { format_money } from '@/services/words/numbers'
import { main, Refusal } from '../../server'
import { modelOf, modelsOf } from './configurator'
import { series } from './series'

/** Per row its name and the values of our three versions and of two rivals; a name alone is a heading, and "!" makes a value stand out. */
const table: string[][] = [
  ['基本参数'],
  ['长×宽×高（毫米）', '4985×1960×1900', '4985×1960×1900', '5015×1980×1920', '4890×1935×1860', '5020×1955×1905'],
  ['轴距（毫米）', '2850', '2850', '2850', '2790', '2880'],
  ['离地间隙（毫米）', '235', '!310', '!310', '220', '240'],
  ['动力与四驱'],
  ['发动机', '2.0T 252 马力', '3.0T 360 马力', '!3.0T 混动 510 马力', '2.4T 281 马力', '2.0T 238 马力'],
  ['变速箱', '8 挡自动', '9 挡自动', '9 挡自动', '8 挡自动', '8 挡自动'],
  ['四驱形式', '分时四驱', '!全时四驱，三把差速锁，带低速四驱与蠕行模式', '!全时四驱，三把差速锁', '全时四驱', '适时四驱'],
  ['WLTC 综合油耗（升/百公里）', '10.2', '11.4', '!2.1', '10.9', '9.8'],
  ['底盘'],
  ['空气悬架', '-', '●', '●', '○', '-'],
  ['涉水深度（毫米）', '800', '!900', '!900', '700', '750'],
  ['舒适'],
  ['座椅通风、加热与按摩', '○', '●', '●', '○', '-'],
  ['全景影像', '●', '●', '●', '●', '○'],
  ['前排隐私玻璃', '-', '●', '●', '-', '-'],
]

/** In an order of its own, as the real one answers */
function column(place: number, price: string): ConfigParamRow[] {
  return [['厂商指导价', ...Array.from<string>({ length: 5 }).fill(price)], ...table].map(([config, ...values], i) => ({
    config,
    parms: values.length ? values[place].replace('!', '') : '',
    is_class: values.length ? '否' : '是',
    is_luminance: values[place]?.startsWith('!') ? '是' : '否',
    sort: i + 1,
  })).reverse()
}

function own(code: string) {
  const { basePrice, configModelCode } = modelOf(code)
  return column(Number(configModelCode.split('-')[1]) - 1, `¥${format_money(basePrice)}`)
}
main.get('/competeSeries/v1/vehicleConfigLarge/{code}', ({ params }) => own(params.code))
main.get('/competeSeries/v1/getCompeteConfig', ({ query }) => own(query.modelCode))

function models({ query }: { query: Record<string, string> }): CompareModelRecord[] {
  return modelsOf(query.seriesCode).map(({ configModelCode, newConfigName }) => ({ group_id: configModelCode, modelName: newConfigName, group_name: newConfigName }))
}
main.get('/competeSeries/v1/queryListConfigSerise', models)
main.get('/competeSeries/v1/queryCompeteModel', models)
main.get('/competeSeries/v1/queryCompeteService', () => series.map(({ id, name }) => ({ group_id: id, seriesName: name })))

/** The limited models have no rivals. */
const rivals: CompetitorRecord[] = [
  { id: 1, COMPETE_SERIES_CODE: '北岭 T7/北岭 T9' },
  { id: 2, COMPETE_SERIES_CODE: '旷野先锋' },
]
main.get('/competeSeries/v1/queryCappCompete', ({ query }) => query.modelCode.endsWith('-3') ? [] : rivals)
main.get('/competeSeries/v1/querySeriesList', ({ query: { id, seriesName } }) => {
  if (!rivals.some(rival => String(rival.id) === id && rival.COMPETE_SERIES_CODE.split('/').includes(seriesName)))
    throw new Refusal(500, '竞品车型不存在')
  return column(2 + Number(id), seriesName.endsWith('9') ? '¥329,800' : '¥289,800')
})
