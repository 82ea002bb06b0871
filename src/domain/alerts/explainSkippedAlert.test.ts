import { expect, test } from 'vitest';
import type { NotificationPrefs } from '../people/user';
import { shouldDeliver } from './alertPrefs';
import { explainSkippedAlert } from './explainSkippedAlert';

const NOW = Date.parse('2027-01-01T23:30:00Z');
const GOAL = 'ev:7:goal:1-0:IN_PLAY';
const PAGE = 'in their Notifications page';

test.each<[NotificationPrefs | null, string, string | null]>([
  [null, GOAL, null],
  [
    { pausedUntil: NOW + 3_600_000, clubAlerts: false },
    'msg:1',
    'paused (Pause everything) until 2027-01-02 00:30 UTC',
  ],
  [{ level: 'none' }, 'msg:1', null],
  [{ clubAlerts: false }, GOAL, `the "Club match alerts" switch is Off ${PAGE}`],
  [
    { level: 'important' },
    GOAL,
    `their alert level is "Only important" ${PAGE}, which skips this kind of alert`,
  ],
  [
    { quiet: { on: true, from: 1380, to: 425, tz: 0 } },
    GOAL,
    `Quiet hours 23:00-07:05 are On ${PAGE}`,
  ],
  [{ quiet: { on: false, from: 1380, to: 420, tz: 0 } }, GOAL, null],
])('%o, %s: %s', (prefs, tag, why) => {
  expect(explainSkippedAlert(prefs, tag, NOW)).toBe(why);
  expect(shouldDeliver(prefs, tag, NOW)).toBe(why === null);
});
