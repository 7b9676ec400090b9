/** Regions, ports, stations and warehouses. */

/** Province with its code, then its cities, each with its districts. 东莞 has none. */
const map = `
北京市 110000|市辖区 东城区 西城区 朝阳区 海淀区 丰台区 通州区
天津市 120000|市辖区 和平区 河西区 南开区 滨海新区 武清区
河北省 130000|石家庄市 长安区 桥西区 新华区 裕华区|唐山市 路南区 路北区 曹妃甸区 丰南区|秦皇岛市 海港区 山海关区 北戴河区|沧州市 运河区 新华区 黄骅市
山西省 140000|太原市 小店区 迎泽区 杏花岭区 万柏林区|大同市 平城区 云冈区 新荣区|吕梁市 离石区 孝义市 汾阳市|临汾市 尧都区 侯马市 霍州市|晋城市 城区 泽州县 高平市|长治市 潞州区 上党区 屯留区
内蒙古自治区 150000|呼和浩特市 新城区 回民区 玉泉区 赛罕区|包头市 昆都仑区 青山区 东河区|鄂尔多斯市 东胜区 康巴什区 准格尔旗
辽宁省 210000|沈阳市 和平区 沈河区 铁西区|大连市 中山区 甘井子区 金州区|营口市 站前区 鲅鱼圈区|鞍山市 铁东区 铁西区
上海市 310000|市辖区 黄浦区 徐汇区 浦东新区 宝山区 闵行区
江苏省 320000|南京市 玄武区 鼓楼区 江宁区 浦口区|苏州市 姑苏区 吴中区 张家港市 太仓市|南通市 崇川区 通州区 如皋市|镇江市 京口区 润州区 丹徒区
浙江省 330000|杭州市 上城区 拱墅区 滨江区 萧山区|宁波市 海曙区 北仑区 镇海区|舟山市 定海区 普陀区
安徽省 340000|合肥市 瑶海区 庐阳区 蜀山区|芜湖市 镜湖区 鸠江区 弋江区|马鞍山市 花山区 雨山区
山东省 370000|济南市 历下区 市中区 槐荫区|青岛市 市南区 市北区 黄岛区|日照市 东港区 岚山区|滨州市 滨城区 沾化区
湖北省 420000|武汉市 江岸区 江汉区 武昌区 青山区|宜昌市 西陵区 伍家岗区 猇亭区|黄石市 黄石港区 西塞山区
广东省 440000|广州市 越秀区 天河区 黄埔区 南沙区|深圳市 福田区 南山区 宝安区 盐田区|湛江市 赤坎区 霞山区 麻章区|东莞市
陕西省 610000|西安市 新城区 碑林区 雁塔区 未央区|榆林市 榆阳区 横山区 神木市|延安市 宝塔区 安塞区`

/** The ports are made up, and so is the town of each, with its one district: a screen that names the town still names the port. */
const portTowns: Record<string, string> = {
  河北省: '澄州市 澄港区',
  江苏省: '临江市 江港区',
  浙江省: '海泰市 泰港区',
  山东省: '青屿市 屿港区',
  辽宁省: '北湾市 湾港区',
  广东省: '望潮市 潮港区',
  安徽省: '沙溪市 溪港区',
}

export interface Region {
  AREA_NAME: string
  AREA_CODE: string
  children: Region[]
}

export const regions: Region[] = map
  .trim()
  .split('\n')
  .map(line => {
    const [head, ...cities] = line.split('|')
    const [AREA_NAME, AREA_CODE] = head!.split(' ') as [string, string]
    const below = (code: string, i: number, digits: number) => String(Number(code) + (i + 1) * digits)
    return {
      AREA_NAME,
      AREA_CODE,
      children: cities.concat(portTowns[AREA_NAME] ?? []).map((city, i) => {
        const [name, ...districts] = city.split(' ') as [string, ...string[]]
        const code = below(AREA_CODE, i, 100)
        const children = districts.map((AREA_NAME, at) => ({ AREA_NAME, AREA_CODE: below(code, at, 1), children: [] }))
        return { AREA_NAME: name, AREA_CODE: code, children }
      }),
    }
  })

/** A district outside the port towns, with the city and the province around it; the same number gives the same place. */
export function place(i: number) {
  const province = regions[(i * 5 + 2) % regions.length]!
  const towns = province.AREA_NAME in portTowns ? province.children.slice(0, -1) : province.children
  const cities = towns.filter(({ children }) => children.length)
  const city = cities[i % cities.length]!
  const district = city.children[i % city.children.length]!
  return {
    province,
    city,
    district,
    street: ['沿江路18号', '临江经济技术开发区工业大道266号综合保税物流园东区3号楼', '货运站东侧', '物流园A区'][i % 4]!,
  }
}

const named = (prefix: string, names: string) =>
  names.split(' ').map((name, i) => ({ code: prefix + String(i + 1).padStart(2, '0'), name }))
const districts = regions.flatMap(province =>
  province.children.flatMap(city => city.children.map(district => ({ province, city, district }))),
)
/** Places each row in the district at the same position in `where`. */
const located = (rows: { code: string; name: string }[], where: string) =>
  rows.map((row, i) => {
    const given = districts.find(({ district }) => district.AREA_NAME === where.split(' ')[i])
    const { province, city, district, street } = { ...place(i), ...given }
    return {
      ...row,
      AREA_PROVINCE: province.AREA_NAME,
      AREA_PROVINCE_CODE: province.AREA_CODE,
      AREA_CITY: city.AREA_NAME,
      AREA_CITY_CODE: city.AREA_CODE,
      AREA_JURISDICTION: district.AREA_NAME,
      AREA_JURISDICTION_CODE: district.AREA_CODE,
      PR_AREA_STREET: '港前街道',
      PR_AREA_STREET_CODE: district.AREA_CODE + '001',
      address: province.AREA_NAME + city.AREA_NAME + district.AREA_NAME + street,
    }
  })

/** The four province-level cities have "市辖区" as their city, so the province's name is used. */
export const townOf = (province: string, city: string) => (city === '市辖区' ? province : city)

/** The group's own ports: the codes are those of the dictionary of inner ports. */
export const ports = located(
  named('P', '澄州港 临江港 海泰港 青屿港 北湾港 望潮港 沙溪港'),
  '澄港区 江港区 泰港区 屿港区 湾港区 潮港区 溪港区',
)
export const stations = located(
  named('S', '太原东站 大同西站 榆林站 包头北站 临汾站 唐山南站 曹妃甸西站 日照南站 芜湖东站 武昌东站 南京北站 湛江西站'),
  '小店区 云冈区 榆阳区 昆都仑区 尧都区 路南区 曹妃甸区 东港区 鸠江区 武昌区 浦口区 麻章区',
)
export const warehouses = located(
  named('W', '澄港一号库 澄港二号库 临江煤炭堆场 海泰综合库 青屿保税库 北湾钢材库 望潮散货堆场 沙溪中转库 太原东物流园库 榆林煤炭集运库'),
  '澄港区 澄港区 江港区 泰港区 屿港区 湾港区 潮港区 溪港区 小店区 榆阳区',
)
