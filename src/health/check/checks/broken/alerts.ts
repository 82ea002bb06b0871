import * as channels from '../../../../core/push/alertChannels';
import * as prompts from '../../../../core/push/promptRules';
import * as alertPrefs from '../../../../domain/alerts/alertPrefs';
import * as explaining from '../../../../domain/alerts/explainSkippedAlert';
import * as routes from '../../../../domain/alerts/notificationRoutes';
import * as phoneSetup from '../../../../domain/alerts/phoneSetup';
import * as appUpdate from '../../../../domain/app/appUpdate';
import { broken } from '../../broken';

const { shouldDeliver } = alertPrefs;
const { channelForTag } = channels;
const { batteryPromptDue } = prompts;
const { parseAppUpdate } = appUpdate;
const { notifHashRoute } = routes;
const { setupChecklist } = phoneSetup;

export default [
  broken(
    'notificationTap',
    'a tap opens other sites',
    routes,
    'notifHashRoute',
    address => notifHashRoute(address) ?? String(address),
  ),
  broken('notificationTap', 'a message leads away from the list', routes, 'messageRoute', message =>
    notifHashRoute(message?.url),
  ),
  broken('alertLevels', 'a pause stops nothing', alertPrefs, 'shouldDeliver', (prefs, tag, now) =>
    shouldDeliver({ ...prefs, pausedUntil: 0 }, tag, now),
  ),
  broken(
    'alertLevels',
    'Fewer is as much as ever',
    alertPrefs,
    'shouldDeliver',
    (prefs, tag, now) =>
      shouldDeliver(prefs?.level === 'fewer' ? { ...prefs, level: undefined } : prefs, tag, now),
  ),
  broken('alertLevels', 'nobody learns why', explaining, 'explainSkippedAlert', () => null),
  broken('alertChannels', 'cards are messages', channels, 'channelForTag', tag =>
    channelForTag(tag.replace('ev:card', 'msg')),
  ),
  broken('alertChannels', 'the old channel is back', channels, 'ALERTS_CHANNEL', 'trovalo_goals'),
  broken('keepWorking', 'a browser has phone rows', phoneSetup, 'setupChecklist', setup =>
    setupChecklist({ ...setup, native: true }),
  ),
  broken('keepWorking', 'no maker is known', phoneSetup, 'detectPhoneBrand', () => null),
  broken('keepWorking', 'it asks again and again', prompts, 'batteryPromptDue', phone =>
    batteryPromptDue({ ...phone, snoozedUntil: 0, snoozes: 0 }),
  ),
  broken(
    'appUpdate',
    'the same build is news',
    appUpdate,
    'parseAppUpdate',
    (installed, announced) => parseAppUpdate(Number(installed) - 1, announced),
  ),
];
