import type { Database } from './database/database';
import type { Football } from './football/football';

/** Where earlier versions kept their calendar, in which a week had as many matches as a month. */
const MATCHES = 'server_private/season/fixtures';
/** Records about a single match, by its id. */
const ABOUT_MATCHES = ['events/data', 'events/detail', 'h2h', 'ai', 'sdetail'];

const FOLLOWS = 'app_data/playerfollows';
const USERS = 'app_data/users';

/**
 * What to write when such a calendar makes way for a new one. People keep their picks and results; offers for matches
 * that won't be played go, and followed players get the names that they have in the squads of today.
 */
export const olderSeasonWrites = (
  { keys, read }: Database,
  football: Football,
): Record<string, unknown> => {
  const writes: Record<string, unknown> = { [MATCHES]: null };
  for (const id of keys(MATCHES)) {
    for (const area of ABOUT_MATCHES) writes[`cache_v2/${area}/${id}`] = null;
  }
  for (const name of keys(USERS)) {
    const inbox = `${USERS}/${name}/inbox`;
    for (const tag of keys(inbox)) if (tag.startsWith('qp:')) writes[`${inbox}/${tag}`] = null;
  }
  for (const name of keys(FOLLOWS)) {
    for (const id of keys(`${FOLLOWS}/${name}`)) {
      const follow = `${FOLLOWS}/${name}/${id}`;
      const squad = football.squads.get(Number(read(`${follow}/clubId`)));
      const player = squad?.find(one => String(one.id) === id);
      if (player) writes[`${follow}/name`] = player.name;
    }
  }
  return writes;
};
