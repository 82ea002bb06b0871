import { DAY_MS, HOUR_MS } from '../../src/domain/base/time';
import { seasonStart } from '../../src/domain/clubs/photoAge';
import type { StarLogAction } from '../../src/domain/clubs/starLog';
import type { StarPick } from '../../src/domain/clubs/stars';
import { clubOfCode } from '../football/clubs';
import type { Football } from '../football/football';
import type { Links } from '../football/records/links';

type Writes = Record<string, unknown>;

const EDITOR = 'Lina';

/** Club and place in its squad, and the people who find the player's picture wrong. */
const REPORTED = [
  ['NEW', 8, 'outdated', ['Nour', 'Jonas', 'KopEnd']],
  ['BAR', 4, 'wrong', ['Samir']],
] as const;

const HIDDEN = ['MCI', 3] as const;

/** What the photo editors thought of the clubs' cover players, and how many days ago. */
const DECIDED: readonly (readonly [tla: string, status: 'approved' | 'hidden', days: number])[] = [
  ['LIV', 'approved', 1],
  ['AHL', 'approved', 2],
  ['ARS', 'approved', 9],
  ['JUV', 'hidden', 3],
];
/** Nobody has looked at this one since last season. */
const FORGOTTEN = 'CHE';

const LOGGED: Readonly<Record<'approved' | 'hidden', StarLogAction>> = {
  approved: 'approve',
  hidden: 'hide',
};

const pickWrites = (tla: string, status: 'approved' | 'hidden', ts: number): Writes => {
  const { id } = clubOfCode(tla);
  const stamp = { by: EDITOR, ts };
  const pick: StarPick = { status, ...stamp };
  return {
    [`app_data/starpicks/${id}`]: pick,
    [`app_data/starlog/${id}/${ts}_seen`]: { action: LOGGED[status], name: '', ...stamp },
  };
};

/** What waits for the photo editors, and what they had done, at the season's first moment. */
export const photosAtOpening = (football: Football, links: Links, now: number): Writes => {
  const player = (tla: string, place: number) => football.squad(clubOfCode(tla).id)[place]!;
  const writes: Writes = {};
  for (const [tla, place, reason, people] of REPORTED) {
    const { id, name } = player(tla, place);
    const ts = now - people.length * 5 * HOUR_MS;
    writes[`app_data/photoreports/${id}`] = {
      name,
      club: clubOfCode(tla).short,
      photo: links.player(id),
      reason,
      status: 'open',
      ts,
      by: Object.fromEntries(people.map(person => [person, ts])),
    };
  }
  const hidden = player(...HIDDEN);
  writes[`app_data/playerphotos/${hidden.id}`] = {
    status: 'hidden',
    name: hidden.name,
    by: EDITOR,
    ts: now - 4 * DAY_MS,
  };
  for (const [tla, status, days] of DECIDED) {
    Object.assign(writes, pickWrites(tla, status, now - days * DAY_MS));
  }
  return Object.assign(writes, pickWrites(FORGOTTEN, 'approved', seasonStart(now) - 40 * DAY_MS));
};
