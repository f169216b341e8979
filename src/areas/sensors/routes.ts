/*
 * Declares the routes of the sensor screens, one area for each kind of device. All of them draw on
 * one screens module, given as an import function.
 */
import { area, screens } from '../../core/table'

const page = screens(() => import('./screens'))

/**
 * Parameters ending in a question mark may be left out of an address. The list of shift sensors is
 * given its name explicitly, since its path doesn't spell that name.
 */
export default [
  area('/combustiblegas', [
    page('combustiblegaslist'),
    page('combustiblegasdetail/:bid/:buildingName?'),
    page('combustiblegasdata/:pointid/:unit?'),
  ]),

  area('/levelgauge', [
    page('levelgaugelist'),
    page('levelgaugedetail/:bid/:buildingName?'),
    page('levelgaugedata/:pointid'),
  ]),

  area('/smokeDetector', [
    page('smokeDetectorlist'),
    page('smokeDetectordetail/:bid'),
    page('smokeDetectorinfo/:bid/:pid'),
    page('smokeInfo/:bid/:pid/:name?'),
  ]),

  area('/fireProofDoor', [
    page('fpDoorSearch'),
    page('fpDoorList/:bid/:buildingName?'),
    page('fpDoorHistory/:bid/:pid'),
  ]),

  area('/fireExtinguisher', [
    page('feSearch'),
    page('feList/:bid/:buildingName?'),
    page('feHistory/:bid/:pid'),
  ]),

  area('/rollingDoor', [
    page('rollingDoorList'),
    page('rollingDoorDetail/:bid/:buildName?'),
    page('rollingDoorHistory/:bid/:pointId'),
  ]),

  area('/shiftSensor', [
    page('shiftBuildingList'),
    page('shiftshiftSensorList/:bid/:buildingName?', { name: 'shiftSensorList' }),
    page('shiftSensorDetail/:bid/:pid'),
  ]),
]
