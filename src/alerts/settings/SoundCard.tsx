import { useState } from 'preact/hooks';
import { Choice, ON_OFF } from '../../core/ui/Choice';
import { setUiSounds, setVolume, uiSoundsOn, volume } from '../../effects/sound/engine';
import { playUiSound } from '../../effects/sound/recipes';

/** A tap that says how loud it is now, whatever the switch for taps says. */
const playSample = (): boolean => playUiSound('tap', { force: true });

export function SoundCard() {
  const [level, showLevel] = useState(volume);
  const [taps, showTaps] = useState(uiSoundsOn);
  return (
    <section class="card setting">
      <h2>Sound</h2>
      <p>
        One volume for everything: goals, the lock-in, results and the little taps. Goal sound and
        Lock-in sound have their own switches under Live alerts.
      </p>
      <div class="volume">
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
      <h3>UI sounds</h3>
      <Choice
        label="UI sounds"
        options={ON_OFF}
        value={taps}
        onChoose={on => {
          setUiSounds(on);
          showTaps(on);
          if (on) playSample();
        }}
      />
      <p>
        Soft clicks, ticks and swishes when you tap, pick and move around. Turn off for a quieter
        app.
      </p>
    </section>
  );
}
