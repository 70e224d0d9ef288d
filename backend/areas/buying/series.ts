/** The brand's vehicles as it sells them: series, their pictures, advertisements and manuals. */
import type { PromotionFileRecord, PromotionModuleRecord, SeriesMedia, VehicleSeriesRecord } from '@/services/api/series'
import { app, main } from '../../server'
import { picture, world } from '../../world'
import { idOf } from '../community/contents/records'

/**
 * look reads shape, then paint, joined by hyphens, and may end in "-plain". Picture names are
 * built by adding to it, and the vehicle market splits it to get the shape alone.
 */
interface Series {
  id: number
  code: string
  name: string
  /** Shape and paint in pictures */
  look: string
  posters: [scene: string, title: string, line: string][]
  film?: boolean
  /**
   * Spread last into the record, so what stands here replaces the common values.
   */
  more?: Partial<VehicleSeriesRecord>
}

/**
 * The order is relied on: the vehicle market picks series by position, and getModeNameV2 falls
 * back to the first. Codes serve as prefixes of model codes, so none may be the beginning of
 * another.
 */
export const series: Series[] = [
  { id: 101, code: 'Y9', name: '岳山 Y9', look: 'suv-green', film: true, posters: [['forest', '山野在前', '三把差速锁，走到路的尽头'], ['night-front', '灯光所及', '皆是归途'], ['desert-copper', '沙海行舟', '涉水 900 毫米，爬坡 45 度']] },
  { id: 102, code: 'C7', name: '川行 C7', look: 'wagon-white', posters: [['lake', '一箱油，一个省', '综合续航 1100 公里'], ['snow-grey', '雪线之上', '四季如常'], ['sea-copper', '听见安静', '双层隔音，一路轻声']] },
  { id: 103, code: 'P8', name: '原野 P8', look: 'pickup-copper', posters: [['meadow', '带上整片原野', '货箱 1.5 米，露营、摩托都装得下'], ['dusk-black', '收工，出发', '拖拽 3 吨']] },
  { id: 104, code: 'M3', name: '小径 M3', look: 'compact-gold', posters: [['forest', '窄路也是路', '转弯半径 4.9 米'], ['snow-green', '小，不等于慢', '全时四驱']], more: { isTestDrive: 10041002, isPresell: 12781001, salesType: 98051002 } },
  { id: 105, code: 'E5', name: '远山 E5', look: 'suv-grey-plain', posters: [['sea', '无声入海', '纯电续航 620 公里'], ['night-white', '与星空共处', '车外放电 6 千瓦']] },
]

export const thumbnail = (look: string) => picture('car', `${look}-plain`, 690, 400)
/** Without a ground of its own */
export const cutOut = (look: string) => picture('car', `${look}-plain-bare`, 750, 430)

/**
 * configSer is the name without its space and newConfigName keeps it, so "岳山 Y9" goes out in both
 * spellings. With the common values replaced by more, M3 ends up with isTestDrive 10041002 and
 * drops out of getVinSeries.
 */
function records(): VehicleSeriesRecord[] {
  return series.map(({ id, code, name, look, more }) => ({
    id,
    configSer: name.replace(' ', ''),
    configSerCode: code,
    newConfigName: name,
    thumbnailFileName: thumbnail(look),
    appletThumbnailFileName: cutOut(look),
    isTestDrive: 10041001,
    salesType: 98051001,
    isLeaveFunds: 10041001,
    ...more,
  }))
}

/**
 * The film comes before the posters where a series has one, which at present is Y9: one film and
 * three pictures.
 */
function media({ look, posters, film }: Series): SeriesMedia[] {
  // The tildes part the drawing from the title and the line written on it, so neither text may
  // hold a tilde of its own.
  const pictures = posters.map(([scene, title, line]) => ({ fileType: 99201003, url: picture('poster', `${scene}-${look}~${title}~${line}`, 1125, 2184) }))
  const film1 = { fileType: 99201004, url: `${world.origin}/picture/film/drive.mp4` }
  return film ? [film1, ...pictures] : pictures
}

main.get('/zvk/MaterialConfig/v1/getSeries', records)
// Here configSer carries the numeric id as text, while in the records the same word means the
// name. It has to be turned into a number, since the comparison is strict.
main.get('/zvk/productDetail/v2/getSeriesDeatail', ({ query }) => media(series.find(({ id }) => id === Number(query.configSer))!))
// The index counts what is left after the filter, so Y9, C7, P8 and E5 get 0 to 3. Even ones show
// all three scenes, odd ones lose the meadow. A trailing "-plain" is cut from the look first,
// which turns E5 into "suv-grey" behind each scene.
main.post('/customer/testDriveAppointmentCEnd/getVinSeries', () => records()
  .filter(({ isTestDrive }) => isTestDrive === 10041001)
  .map(({ id, configSer, configSerCode, appletThumbnailFileName }, i) => ({
    id,
    seriesId: configSerCode,
    SeriesName: configSer,
    appletThumbnailFileName,
    detailDrivePictureList: ['meadow', 'dusk', 'snow'].slice(i % 2).map(scene => picture('poster', `${scene}-${series.find(({ code }) => code === configSerCode)!.look.replace('-plain', '')}`, 750, 480)),
  })))

/**
 * Both addresses get the same link, so app and web lead to one place. Width and height shape the
 * picture itself, and the callers choose them to fit each module.
 */
function scene(name: string, seed: string, link: string, width = 690, height = 460): PromotionFileRecord {
  return { name, fullPath: picture('land', seed, width, height), appPageAddress: link, pageAddress: link }
}
/**
 * Unlike a scene, an icon has no pageAddress, so readers must take that field as optional.
 */
const icon = (name: string, drawing: string, link: string): PromotionFileRecord => ({ name, fullPath: picture('icon', drawing, 96, 96), appPageAddress: link })

/**
 * Built anew for each request, so idOf runs when somebody asks and not while the modules load. The
 * story links depend on idOf giving the ids that the community area uses for the same numbers.
 */
function promotions(): PromotionModuleRecord[] {
  return [
    { type: '95571004', name: '精选服务', promotionFiles: [
      icon('参数配置', 'sliders-horizontal', '/pagesCar/config/configinfo'),
      icon('车型对比', 'scales', '/pagesCar/config/compare'),
      icon('用户手册', 'book-open', '/pagesCar/vehicleManual/index'),
      icon('金融方案', 'calculator', '/pagesCar/calculator/index'),
      icon('官方二手车', 'car-profile', '/pagesCar/usedCar/index'),
    ] },
    { type: '95571001', name: '原厂装备', title: '车顶帐篷、绞盘、侧边踏板，装上就走', jumpButtonRemark: '去看看', promotionFiles: [scene('车商城', 'gear2', '/pagesCar/store/index', 690, 500)] },
    { type: '95571002', name: '车主故事', promotionFiles: [
      scene('独库公路', 'story7', `/pagesIndex/road/detail?id=${idOf(2, 11)}`, 400, 500),
      scene('第一次进藏', 'story4', `/pagesIndex/road/detail?id=${idOf(2, 4)}`, 400, 250),
      scene('带娃露营', 'story9', `/pagesIndex/road/detail?id=${idOf(2, 1)}`, 400, 250),
    ] },
    { type: '95571003', name: '近期活动', promotionFiles: [
      scene('城市试驾周', 'event1', '/pagesEvent/activity/detail/detail?id=3&activitytype=offline', 690, 380),
      scene('越野赛道日', 'event5', '/pagesEvent/activity/detail/detail?id=2&activitytype=offline', 690, 380),
      scene('星空露营', 'event8', '/pagesEvent/activity/detail/detail?id=1&activitytype=offline', 690, 380),
    ] },
  ]
}

/**
 * Both routes below give this same answer, whatever was asked for. The flag and the module types
 * are strings here, not numbers as in the series records.
 */
const promotion = () => ({ isShow: '12781001', promotionModules: promotions() })
main.post('/promotion/v1/getPromotionList2C', promotion)
main.get('/promotion/v1/queryPromotionDetail', promotion)

/**
 * The position makes the model code: the third trim gets the suffix "-3", which the manual route
 * below and the financing route test for. A trim put in before it would move that rule to another
 * model.
 */
const trims = ['探索版', '远行版', '限量版']
// A missing or unknown groupId becomes a number that matches nothing, and the first series answers
// instead. With 103 the models are P8-1, P8-2 and P8-3, each named after the series and its trim.
main.get('/competeSeries/v2/getModeNameV2', ({ query }) => {
  const { code, name } = series.find(({ id }) => id === Number(query.groupId)) ?? series[0]
  return trims.map((trim, i) => ({ configModel: `${name} ${trim}`, configModelCode: `${code}-${i + 1}`, group_name: `${name} ${trim}` }))
})
// The newest model has no manual yet.
main.get('/competeSeries/v1/getMailUrl', ({ query }) => query.modeCode.endsWith('-3') ? null : `${world.origin}/manual/${query.modeCode}`)
// Answers with success and sends nothing.
main.get('/competeSeries/v1/senMail', () => null)

/**
 * The page numbers the chapters by their position, starting at 1, so the titles carry no numbers.
 */
const chapters: [title: string, text: string][] = [
  ['启动与行驶', '踩下制动踏板，按下启动按钮。仪表显示“可行驶”后松开驻车制动。'],
  ['四驱与差速锁', '低速通过交叉轴时先挂入低速四驱，再依次锁止中央、后、前差速器。'],
  ['涉水', '水深不超过 900 毫米。以不高于 7 公里的时速匀速通过，中途不要换挡。'],
  ['轮胎', '公路 2.5 bar，沙地可降至 1.6 bar；回到公路后及时补气。'],
  ['保养周期', '首保 5000 公里，此后每 10000 公里或 12 个月。'],
]
// The model in the address, P8-1 for instance, is only compared with the series codes and never
// written into the page. An unknown one still gets a page, headed Quro. There are two drawings:
// codes starting with P show the pickup, all others the green SUV. The chapters are the same for
// every model.
app.get('/manual/:model', c => c.html(`<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>用户使用手册</title>
  <style>body{margin:0;padding:24px;color:#212121;font:15px/1.7 -apple-system,"PingFang SC","Noto Sans CJK SC",sans-serif}img{width:100%}h1{font-size:20px}h2{margin:28px 0 4px;font-size:16px;color:#1e4544}p{margin:0;color:#666}</style>
  <img alt="" src="${picture('car', c.req.param('model').startsWith('P') ? 'pickup-copper' : 'suv-green', 690, 380)}"><h1>${series.find(({ code }) => c.req.param('model').startsWith(code))?.name ?? 'Quro'} 用户使用手册</h1>
  ${chapters.map(([title, text], i) => `<h2>${i + 1} ${title}</h2><p>${text}</p>`).join('')}`))
