import { soundSettings } from '../settings/sound';

/** The table's sounds, by name, and how loud they are. */
export const DominoAudio = {
  get muted(): boolean {
    return soundSettings.muted;
  },
  get volume(): number {
    return soundSettings.volume;
  },
  get haptics(): boolean {
    return soundSettings.haptics;
  },
  setMuted: soundSettings.setMuted,
  setVolume: soundSettings.setVolume,
  setHaptics: soundSettings.setHaptics,
  toggleMute(): boolean {
    soundSettings.setMuted(!soundSettings.muted);
    if (!soundSettings.muted) DominoAudio.play('click');
    return soundSettings.muted;
  },
  play(_name: string, _delaySeconds?: number, _value?: number): void {},
};
