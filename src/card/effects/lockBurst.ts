/** What a locked card shows without the scene, and the burst that others use on its own. */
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
