import { deviceStorage, type KeyValueStore, readText, writeText } from './deviceStorage';

/**
 * Choices that belong to the device, not to the account. Whatever depends on them reads them each time before
 * it acts, so a change applies at once.
 */
type SwitchStore = Pick<KeyValueStore, 'getItem' | 'setItem'>;

export const readSwitch = (
  key: string,
  byDefault: boolean,
  storage: SwitchStore | null = deviceStorage(),
): boolean => {
  const stored = readText(key, storage);
  return stored === 'on' || (stored !== 'off' && byDefault);
};

export const writeSwitch = (
  key: string,
  on: boolean,
  storage: SwitchStore | null = deviceStorage(),
): void => writeText(key, on ? 'on' : 'off', storage);

/** A getter and a setter for a switch that is on until somebody turns it off. */
const onOff = (key: string) =>
  [
    (storage?: SwitchStore | null): boolean => readSwitch(key, true, storage),
    (on: boolean, storage?: SwitchStore | null): void => writeSwitch(key, on, storage),
  ] as const;

/** The in-app live alerts as a whole. */
export const [liveAlertsOn, setLiveAlerts] = onOff('zq_live_alerts');
/** The sounds of live alerts and of the match room. */
export const [goalSoundOn, setGoalSound] = onOff('zq_goal_sound');
/** The full-screen goal flash. */
export const [goalBurstOn, setGoalBurst] = onOff('zq_goal_burst');
export const [roomRemindersOn, setRoomReminders] = onOff('zq_room_reminders');
export const [roomTickerOn, setRoomTicker] = onOff('zq_room_ticker');
/** The lock-in scene. */
export const [lockFxOn, setLockFx] = onOff('zq_lock_fx');
/** The results pop-up opening by itself after sign-in. */
export const [resultsPopupOn, setResultsPopup] = onOff('zq_results_popup');

const LAYOUT_KEY = 'zq_card_style';

/** Match cards with poster art, or the classic card. The first one is the default. */
const CARD_LAYOUTS = ['poster', 'classic'] as const;
type CardLayout = (typeof CARD_LAYOUTS)[number];

export const cardLayout = (storage: SwitchStore | null = deviceStorage()): CardLayout => {
  const stored = readText(LAYOUT_KEY, storage);
  return CARD_LAYOUTS.find(layout => layout === stored) ?? 'poster';
};

/** Returns false, and stores nothing, for anything but a layout. */
export const setCardLayout = (
  value: unknown,
  storage: SwitchStore | null = deviceStorage(),
): boolean => {
  const layout = CARD_LAYOUTS.find(known => known === value);
  if (!layout) return false;
  writeText(LAYOUT_KEY, layout, storage);
  return true;
};

const SCOPE_KEY = 'zq_alert_scope';

/** Live alerts for the person's own matches, or for every match. */
type AlertScope = 'mine' | 'all';

const scopeOf = (value: unknown): AlertScope => (value === 'all' ? 'all' : 'mine');

export const alertScope = (storage: SwitchStore | null = deviceStorage()): AlertScope =>
  scopeOf(readText(SCOPE_KEY, storage));

export const setAlertScope = (
  value: unknown,
  storage: SwitchStore | null = deviceStorage(),
): void => writeText(SCOPE_KEY, scopeOf(value), storage);
