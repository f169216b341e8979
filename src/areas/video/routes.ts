import { area, unbuilt } from '../../core/table'

export default [
  area('/video', [
    unbuilt('videobuildinglist', '视频监控'),
    unbuilt('videolist/:bid', '视频监控'),
    unbuilt('videodetail/:position?/:path?', '视频监控'),
  ]),

  area('/intelligenceVideo', [
    unbuilt('intelligenceVideoBuildList', '视频监控'),
    unbuilt('intelligenceVideoChild/:bid/:buildName?', '视频监控'),
    unbuilt('intelligenceVideoDetail', '视频监控'),
    unbuilt('relationPoints', '关联点位'),
    unbuilt('maintencePicViewVideo/:index', '照片'),
  ]),

  area('/speechRecognition', [
    unbuilt('speechDetail', 'Data Voice'),
  ]),
]
