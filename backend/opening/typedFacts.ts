import { DAY_MS } from '../../src/domain/base/time';
import type { ClubFacts } from '../../src/domain/clubs/clubFacts';
import { clubOfCode } from '../football/clubs';
import { ALL_SOURCES } from '../football/videos/channels.data';

/** A club about which the sources know little, and what a helper has found out so far. */
const RESEARCHED = 'ZED';
const FOUND: ClubFacts = {
  venue: 'Cairo International Stadium',
  founded: 2009,
  colors: 'Black / Turquoise',
  by: 'Lina',
};

/** What owner and helpers typed in before the season's first moment; the newest channel waits to be read. */
export const typedAtOpening = (now: number): Record<string, unknown> => ({
  [`app_data/clubfacts/${clubOfCode(RESEARCHED).id}`]: { ...FOUND, ts: now - 3 * DAY_MS },
  'app_data/branding/videosources': ALL_SOURCES,
});
