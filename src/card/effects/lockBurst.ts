/** What a locked card shows when there is no scene, and its burst, which is also used elsewhere. */
export * from './burst';
export { BURST_SECONDS, type BurstOptions, type BurstResult, playBurst } from './playBurst';
export {
  clearSeal,
  playSeal,
  SEAL_ATTR,
  SEAL_COLORS,
  SEAL_MS,
  type SealChoice,
  sealOrigin,
} from './seal';
