import { type AppUpdate, buildMinutes } from '../../../src/domain/app/appUpdate';
import type { Links } from './links';

/** The newest build of the Android app, as invented as the season. */
export const androidApp = (links: Links): AppUpdate => ({
  code: buildMinutes(Date.parse('2026-12-15T09:00:00Z')),
  name: '1.4',
  url: links.news('android-app'),
  notes: 'Lock your pick right from the alert.',
});
