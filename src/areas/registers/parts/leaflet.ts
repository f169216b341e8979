// The map library arrives with the first map.
import { Browser } from 'leaflet'
import 'leaflet/dist/leaflet.css'

// It moves each pin by a transform in space, which makes a layer of it; thousands of layers don't follow the finger. Flat ones lie in the map's own.
Object.assign(Browser, { ie3d: true })

export { icon, map, marker, tileLayer } from 'leaflet'
