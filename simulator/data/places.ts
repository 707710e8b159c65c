// What the simulated map service knows: a few dozen places, and the position of the device.
import type { MapPoint } from '@/quorixMobile/foundation/map/MapProvider'

export interface KnownPlace {
  business: string
  point: MapPoint
  province: string
  city: string
  district: string
  street: string
  streetNumber: string
}

type Row = [name: string, street: string, number: number, lng: number, lat: number]

const inDistrict = (province: string, city: string, district: string, rows: Row[]): KnownPlace[] =>
  rows.map(([business, street, number, lng, lat]) => ({
    business,
    point: { lng, lat },
    province,
    city,
    district,
    street,
    streetNumber: `${number}号`,
  }))

export const DEVICE_POSITION = { lng: 120.1365, lat: 30.2831 }

export const places = [
  ...inDistrict('浙江省', '杭州市', '西湖区', [
    ['青禾科技大厦', '文三路', 88, 120.1365, 30.2831],
    ['明德中学', '学院路', 120, 120.1338, 30.2852],
    ['明德中学实验楼', '学院路', 126, 120.1329, 30.2866],
    ['明德中学体育馆', '文二路', 301, 120.1362, 30.2874],
    ['文三数码广场', '文三路', 199, 120.1392, 30.2822],
    ['翠苑社区卫生服务中心', '文一路', 52, 120.1301, 30.2905],
    ['翠苑公园', '古翠路', 30, 120.1294, 30.2838],
    ['西湖区图书馆', '古墩路', 413, 120.1052, 30.2961],
    ['黄龙体育中心', '黄龙路', 1, 120.1401, 30.2727],
    ['天目山路地铁站', '天目山路', 160, 120.1349, 30.2792],
    ['西溪湿地东门', '紫金港路', 21, 120.0952, 30.2761],
  ]),
  ...inDistrict('浙江省', '杭州市', '滨江区', [
    ['滨江科技园', '江南大道', 588, 120.2012, 30.1961],
    ['远山贸易有限公司', '江陵路', 336, 120.2231, 30.2075],
    ['滨江区市民中心', '泰安路', 200, 120.2185, 30.2142],
    ['星光商业街', '江南大道', 228, 120.2158, 30.2121],
  ]),
  ...inDistrict('浙江省', '杭州市', '上城区', [
    ['杭州东站', '全福桥路', 2, 120.2194, 30.2971],
    ['杭州市第一人民医院', '浣纱路', 261, 120.1732, 30.2608],
    ['钱江新城会议中心', '解放东路', 2, 120.2186, 30.2503],
  ]),
  ...inDistrict('浙江省', '宁波市', '海曙区', [
    ['宁波站', '南站东路', 19, 121.5432, 29.8676],
    ['天一广场', '中山东路', 188, 121.5612, 29.8753],
    ['恒通建材仓库', '环城西路', 755, 121.5231, 29.8812],
  ]),
  ...inDistrict('上海市', '上海市', '浦东新区', [
    ['张江科学城', '祖冲之路', 899, 121.6021, 31.2098],
    ['浦东国际展览中心', '龙阳路', 2345, 121.5712, 31.2151],
    ['远航物流上海分拨中心', '川沙路', 4500, 121.7012, 31.2011],
  ]),
  ...inDistrict('北京市', '北京市', '东城区', [
    ['北京站', '毛家湾胡同', 13, 116.4337, 39.9088],
    ['王府井书店', '王府井大街', 218, 116.4183, 39.9159],
    ['青禾科技北京办事处', '东长安街', 1, 116.4211, 39.9152],
  ]),
  ...inDistrict('四川省', '成都市', '武侯区', [
    ['华川物流园', '武侯大道', 66, 104.0021, 30.6322],
    ['天府软件园', '天府大道', 765, 104.0772, 30.5521],
    ['成都南站', '天仁北一街', 8, 104.0748, 30.6121],
  ]),
]

/** Returns the value that a map field stores for the place with this name. */
export function storedPlace(name: string) {
  const { business, point, ...addressComponents } = places.find(
    (place) => place.business === name,
  ) as KnownPlace
  return { ...point, locationName: business, addressComponents }
}
