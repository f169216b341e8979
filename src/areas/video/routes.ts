import { area, screens, unbuilt } from '../../core/table'

const page = screens(() => import('./screens'))

export default [
  area('/video', [
    page('videobuildinglist'),
    page('videolist/:bid'),
    page('videodetail/:position?/:path?'),
  ]),

  area('/intelligenceVideo', [
    page('intelligenceVideoBuildList'),
    page('intelligenceVideoChild/:bid/:buildName?'),
    page('intelligenceVideoDetail'),
    page('relationPoints'),
    page('maintencePicViewVideo/:index'),
  ]),

  area('/speechRecognition', [
    unbuilt('speechDetail', 'Data Voice'),
  ]),
]
