import { area, screens } from '../../core/table'

const voice = screens(() => import('./voice/screens'))
const page = screens(() => import('./screens'))

export default [
  area('/video', [
    page('videobuildinglist'),
    page('videolist/:bid'),
    page('videodetail/:position?/:path?', { handed: true }),
  ]),

  area('/intelligenceVideo', [
    page('intelligenceVideoBuildList'),
    page('intelligenceVideoChild/:bid/:buildName?'),
    page('intelligenceVideoDetail', { handed: true }),
    page('relationPoints'),
    page('maintencePicViewVideo/:index'),
  ]),

  area('/speechRecognition', [
    voice('speechDetail'),
  ]),
]
