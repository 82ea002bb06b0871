import { useState } from 'preact/hooks';
import { setUiSounds, setVolume, uiSoundsOn, volume } from '../../effects/sound/engine';
import { playUiSound } from '../../effects/sound/recipes';
import { DeviceSwitch } from './DeviceSwitch';
import { SettingCard } from './SettingCard';
import styles from './settings.module.css';

/** A tap that shows how loud it is now, even if tap sounds are off. */
const playSample = (): boolean => playUiSound('tap', { force: true });

export function SoundCard() {
  const [level, showLevel] = useState(volume);
  return (
    <SettingCard
      title="Sound"
      text="One volume for everything: goals, the lock-in, results and the little taps. Goal sound and Lock-in sound have their own switches under Live alerts."
    >
      <div class={styles.volume}>
        <input
          type="range"
          class="slider"
          min="0"
          max="100"
          step="1"
          aria-label="Master volume"
          aria-valuetext={`${level} percent`}
          value={level}
          style={{ '--part': `${level}%` }}
          onInput={event => showLevel(setVolume(event.currentTarget.value))}
          onPointerUp={playSample}
          onKeyUp={playSample}
        />
        <output class="numbers">{level}%</output>
      </div>
      <DeviceSwitch
        title="UI sounds"
        text="Soft clicks, ticks and swishes when you tap, pick and move around. Turn off for a quieter app."
        read={uiSoundsOn}
        write={on => {
          setUiSounds(on);
          if (on) playSample();
        }}
      />
    </SettingCard>
  );
}
