import { type AlertCategory, alertCategory } from '../../domain/alerts/alertPrefs';
import { pushPlugin } from './nativePhone';

/** Android groups alerts by channel, so that each kind can be silenced separately. */
interface AlertChannel {
  id: string;
  name: string;
  description: string;
  importance: 4 | 5;
}

/** Older wrappers post everything here; no alert is sent to it any more. */
export const ALERTS_CHANNEL = 'trovalo_alerts';

const OLD_CHANNEL: AlertChannel = {
  id: ALERTS_CHANNEL,
  name: 'Trovalo alerts',
  description: 'Goals, kick-off reminders and messages',
  importance: 5,
};

export const ALERT_CHANNELS: readonly AlertChannel[] = [
  {
    id: 'trovalo_goals',
    name: 'Goals and match events',
    description: 'Goals, full time, kick-off, half-time and cards for the clubs you follow',
    importance: 5,
  },
  {
    id: 'trovalo_reminders',
    name: 'Match reminders',
    description: 'Kick-off soon, and the match room opening',
    importance: 4,
  },
  {
    id: 'trovalo_predict',
    name: 'Predictions',
    description: 'Lock your pick from the alert, and a note when you missed a match',
    importance: 4,
  },
  {
    id: 'trovalo_messages',
    name: 'Messages from Trovalo',
    description: 'Messages from the team and password help',
    importance: 5,
  },
];

export const CATEGORY_CHANNELS: Readonly<Record<AlertCategory, string>> = {
  clubAlerts: 'trovalo_goals',
  reminders: 'trovalo_reminders',
  upcomingMatches: 'trovalo_predict',
  missed: 'trovalo_predict',
};

/** Only match events count as club alerts here: password help and the like are messages. */
export const channelForTag = (tag: string): string => {
  const category = alertCategory(tag);
  const isMessage = !category || (category === 'clubAlerts' && !tag.startsWith('ev:'));
  return isMessage ? 'trovalo_messages' : CATEGORY_CHANNELS[category];
};

/** Returns whether the phone accepted them all. */
export const createChannels = async (): Promise<boolean> => {
  const push = pushPlugin();
  const created = await Promise.allSettled(
    [OLD_CHANNEL, ...ALERT_CHANNELS].map(async channel =>
      push!.createChannel({ ...channel, visibility: 1, vibration: true, lights: true }),
    ),
  );
  return created.every(({ status }) => status === 'fulfilled');
};
