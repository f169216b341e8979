// The map library arrives with the first map.
import 'leaflet/dist/leaflet.css'

export { icon, map, marker, tileLayer } from 'leaflet'
