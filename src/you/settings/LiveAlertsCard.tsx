import {
  alertScope,
  goalBurstOn,
  goalSoundOn,
  liveAlertsOn,
  lockFxOn,
  resultsPopupOn,
  roomRemindersOn,
  setAlertScope,
  setGoalBurst,
  setGoalSound,
  setLiveAlerts,
  setLockFx,
  setResultsPopup,
  setRoomReminders,
} from '../../core/device/deviceSwitches';
import { audioReady, lockSoundOn, setLockSound } from '../../effects/sound/engine';
import { playGoalSound } from '../../effects/sound/goalSounds';
import { DeviceSetting } from './DeviceSetting';
import { DeviceSwitch } from './DeviceSwitch';
import { SettingCard } from './SettingCard';

const SCOPES = [
  ['mine', 'My clubs'],
  ['all', 'All matches'],
] as const;

/** Plays the goal sound as it would be now, even if the switch is off. */
const playTest = (): void => {
  audioReady();
  playGoalSound('goal');
};

/** What shows and sounds while the app is open. */
export function LiveAlertsCard() {
  return (
    <SettingCard title="Live alerts">
      <DeviceSwitch
        title="Live alerts"
        text="Short pop-ups for kick-off, goals, half-time and full time while the app is open. They disappear on their own."
        read={() => liveAlertsOn()}
        write={on => setLiveAlerts(on)}
      />
      <DeviceSwitch
        title="Your results pop-up"
        text="When you come back and some of your predictions have been settled, a pop-up shows each result with a message about how you are doing. The bell always opens it; this switch only stops it opening by itself."
        read={() => resultsPopupOn()}
        write={on => setResultsPopup(on)}
      />
      <DeviceSetting
        title="Which matches"
        text={
          '"My clubs" shows alerts for the clubs you follow. If you follow none, you see every match.'
        }
        options={SCOPES}
        read={() => alertScope()}
        write={scope => setAlertScope(scope)}
      />
      <DeviceSwitch
        title="Match room reminders"
        text="A pop-up 10 minutes before the room of a club you follow opens, and when it opens."
        read={() => roomRemindersOn()}
        write={on => setRoomReminders(on)}
      />
      <DeviceSwitch title="Goal sound" read={() => goalSoundOn()} write={on => setGoalSound(on)}>
        <button type="button" class="btn small" onClick={playTest}>
          Play test
        </button>
      </DeviceSwitch>
      <DeviceSwitch
        title="Full-screen goal celebration"
        text="A short full-screen moment with the scorer's picture when a club or player you follow scores."
        read={() => goalBurstOn()}
        write={on => setGoalBurst(on)}
      />
      <DeviceSwitch
        title="Lock-in effect"
        text="When you lock a prediction on a derby or big match, the card cracks open with lightning and snaps shut. Turn off to save battery."
        read={() => lockFxOn()}
        write={on => setLockFx(on)}
      />
      <DeviceSwitch title="Lock-in sound" read={lockSoundOn} write={setLockSound} />
    </SettingCard>
  );
}
