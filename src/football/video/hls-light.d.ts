/** The same player without subtitles, other sound tracks and copy protection. */
declare module 'hls.js/light' {
  export { default } from 'hls.js';
}
