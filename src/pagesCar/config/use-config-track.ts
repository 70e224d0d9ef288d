import type { StepCode } from './steps'
import type { Properties } from '@/services/analytics'
import { useTrack } from '@/composables/use-track'

/** What the analytics hear of a configuration: the steps that were seen and the ways out of them. `chosen` tells the names so far. */
export function useConfigTrack(chosen: () => { model?: string, color?: string, trim?: string }) {
  const levels = { column_level_1: 'Quro', column_level_2: '个性定制', isCar: true }
  const page = useTrack('车款详情页浏览', levels)
  const details = useTrack('车款详情', { column_level_1: 'Quro', isCar: true })
  const names = (): Properties => ({ carModel_var: chosen().model, carColor_var: chosen().color, carInner_var: chosen().trim })

  const views: Partial<Record<StepCode, [event: string, track: ReturnType<typeof useTrack>]>> = {
    chooseColor: ['buy_car_color_detail_view_begin', useTrack('颜色详情页浏览', { ...levels, column_level_3: '外观' })],
    chooseTrim: ['buy_car_trim_detail_view_begin', useTrack('内饰详情页浏览', { ...levels, column_level_3: '内饰' })],
    chooseOptional: ['buy_car_optional_view_begin', useTrack('选配详情页浏览', { ...levels, column_level_3: '选装' })],
  }
  const view = (step: StepCode) => views[step]?.[1].trackViewBeginEvent(views[step]![0], names())
  const tap = (event: string, column_level_2: string, button_name: string) => details.trackButtonEvent(event, { ...names(), column_level_2, button_name })

  const leave: Partial<Record<StepCode, () => void>> = {
    chooseModel: () => chosen().model && view('chooseColor'),
    chooseColor() {
      tap('buy_car_color_next_click', '外观', '颜色详情页下一步点击')
      view('chooseTrim')
    },
    chooseTrim: () => tap('buy_car_trim_next_click', '内饰', '内饰详情页下一步点击'),
  }

  return {
    begin: () => page.trackViewBeginEvent('buy_car_model_detail_view_begin'),
    view,
    /** The next step was asked for, whether or not this one is done. */
    leave: (step: StepCode) => leave[step]?.(),
    choose: () => tap('buy_car_model_detail_click', '车款', '车款详情页点击'),
  }
}
