import { lockFxOn, setLockFx } from '../../core/deviceSwitches';
import { lockSoundOn, setLockSound } from '../../effects/sound/engine';
import { SwitchSetting } from './SwitchSetting';

export function LiveAlertsCard() {
  return (
    <section class="card setting">
      <h2>Live alerts</h2>
      <SwitchSetting
        title="Lock-in effect"
        text="When you lock a prediction on a derby or big match, the card cracks open with lightning and snaps shut. Turn off to save battery."
        read={() => lockFxOn()}
        write={on => setLockFx(on)}
      />
      <SwitchSetting title="Lock-in sound" read={lockSoundOn} write={setLockSound} />
    </section>
  );
}
