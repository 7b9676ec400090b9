/** The goods catalogue: what forms offer and what bills hold. Category, name, material, specification, origin, price for a ton. */
const articles = `
煤炭 动力煤 5500大卡 Q5500 山西大同 768.5
煤炭 动力煤 5000大卡 Q5000 陕西榆林 672
煤炭 动力煤 4500大卡 Q4500 内蒙古鄂尔多斯 585
煤炭 焦煤 主焦煤 A10.5-S0.6 山西吕梁 1485
煤炭 焦煤 肥煤 A11-S1.2 山西临汾 1420
煤炭 无烟煤 小块 15-25mm 山西晋城 1180
煤炭 喷吹煤 烟煤 A10-V28 山西长治 1065
焦炭 冶金焦 准一级 A13-S0.7 山西临汾 1890
焦炭 冶金焦 二级 A13.5-S0.8 河北唐山 1790
焦炭 焦粉 干熄 0-10mm 山西吕梁 980
铁矿 铁精粉 65品位 Fe65 河北唐山 985
铁矿 铁精粉 62品位 Fe62 辽宁鞍山 872
铁矿 球团矿 氧化球团 8-16mm 河北唐山 1095
钢材 螺纹钢 HRB400E 12mm 河北唐山 3460
钢材 螺纹钢 HRB400E 20mm 山东日照 3420
钢材 热轧卷板 Q235B 5.75mm 河北唐山 3580
钢材 中厚板 Q355B 20mm 江苏南京 3720
钢材 线材 HPB300 8mm 山西太原 3510
有色 铝锭 A00 Al99.70 山东滨州 19850
有色 电解铜 1号铜 Cu-CATH-1 江苏南京 71200
化工 甲醇 工业级 优等品 陕西榆林 2380
化工 尿素 小颗粒 N46 山西晋城 1960
建材 水泥 普通硅酸盐 P.O42.5 江苏南京 345
建材 石灰石 冶金用 30-60mm 安徽芜湖 88`
  .trim()
  .split('\n')
  .map(line => line.split(' '))

/** The categories in their order. */
export const categories = () => [...new Set(articles.map(([category = '']) => category))]

export const goods = articles.map(
  ([PNTREE_NAME = '', PARTSNAME_NAME = '', GOODS_MATERIAL = '', GOODS_SPEC = '', PRODUCTAREA_NAME = '', price], i) => ({
    PNTREE_NAME,
    PARTSNAME_NAME,
    GOODS_MATERIAL,
    GOODS_SPEC,
    PRODUCTAREA_NAME,
    PNTREE_CODE: 'PT' + (categories().indexOf(PNTREE_NAME) + 1),
    PARTSNAME_CODE: 'PN' + String(i + 1).padStart(3, '0'),
    GOODSCODE_CODE: 'GC' + String(i + 1).padStart(4, '0'),
    // The port refuses goods without a master-data code, so some have none.
    PR_WZ_CODE: i % 6 === 5 ? '' : 'WZ' + String(10001 + i),
    PARTSNAME_WEIGHTUNIT: '吨',
    PARTSNAME_NUMUNIT: '件',
    GOODS_METERING_UNIT: '吨',
    GOODS_METERING: '检斤',
    GOODS_TAXRATE: 0.13,
    price: Number(price),
  }),
)
