import { ROLE_LISTS } from '../database/caller';
import type { Database } from '../database/database';
import { ROUNDS } from './accounts';

/** Places where each person has a branch of their own. */
const OWN = [
  'app_data/users',
  'app_data/push',
  'app_data/profiles',
  'app_data/profileblobs',
  'app_data/playerfollows',
  'app_data/myleagues',
  'server_private/mailtopics',
  'server_private/push',
] as const;

/** Lists where people leave a mark in many entries: the path of the list, and the one from an entry to the marks. */
const MARKS = [
  ['app_data/playerfans', ''],
  ['app_data/social/players', '/ratings'],
  ['app_data/friendleagues', '/members'],
  ['app_data/roomwatch', ''],
] as const;

/**
 * The writes that remove an account with everything that belongs to it. What the person said in match rooms stays.
 * Old sign-ins end for good, even if somebody takes the name again.
 */
export const removalOf = ({ keys, read }: Database, name: string): Record<string, unknown> => {
  const marks = MARKS.flatMap(([list, way]) =>
    keys(list).map(place => `${list}/${place}${way}/${name}`),
  );
  const comments = keys('app_data/social/players').flatMap(player => {
    const list = `app_data/social/players/${player}/comments`;
    return keys(list)
      .map(key => `${list}/${key}`)
      .filter(path => read(`${path}/user`) === name);
  });
  const roles = Object.values(ROLE_LISTS).flatMap(list =>
    keys(list)
      .map(key => `${list}/${key}`)
      .filter(path => read(path) === name),
  );
  const links = keys('server_private/resetlinks')
    .map(key => `server_private/resetlinks/${key}`)
    .filter(path => read(`${path}/name`) === name);
  const gone = [
    ...OWN.map(place => `${place}/${name}`),
    ...marks.filter(path => read(path) !== null),
    ...comments,
    ...roles,
    ...links,
  ];
  return {
    ...Object.fromEntries(gone.map(path => [path, null])),
    [`${ROUNDS}/${name}`]: (Number(read(`${ROUNDS}/${name}`)) || 0) + 1,
  };
};
