import type { Material } from './scene/color';

/**
 * What the moment of locking asks of the sound engine. The engine connects itself when it loads, so that
 * no card needs its code; until then locking is silent.
 */
export interface LockSounds {
  /** The lock sound's own switch; it also rules every vibration. */
  isOn(): boolean;
  /** Wakes the sound from within a touch or key press. */
  unlock(): unknown;
  /** The press on the lock, before anything is locked. */
  tick(): unknown;
  /** The plain lock sound, under its own switches. */
  seal(): unknown;
  /** The soundtrack of the scene; times in seconds from now. */
  scene(options: { matL: Material; matR: Material; strikeAt: number; slamAt: number }): unknown;
  /** Takes the soundtrack back when the scene ends early. */
  hush(): unknown;
  /** Ms on, off, on; only while the switch is on. */
  vibrate(pattern: number[]): unknown;
}

const silent: LockSounds = {
  isOn: () => false,
  unlock: () => null,
  tick: () => false,
  seal: () => false,
  scene: () => false,
  hush: () => {},
  vibrate: () => {},
};

let connected = silent;

export const connectLockSounds = (sounds: LockSounds): void => {
  connected = sounds;
};

export const lockSounds = (): LockSounds => connected;
