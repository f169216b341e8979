/** The player without subtitles and other sound tracks: half the download. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
