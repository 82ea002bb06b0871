import type { Player, Team } from '../../../src/domain/match/match';
import type { Club } from '../clubs';
import { COMPLETE_CLUBS, SQUADLESS_CLUB } from '../clubs.data';
import { coachOf } from '../coaches';
import type { Football } from '../football';
import type { Footballer } from '../squads';
import { colorName } from './colorNames';
import type { Links } from './links';
import { teamRef } from './matches';
import { isBorrowed, loanedTo } from './photoGaps';

/** The source has no picture of one in this many players. */
const UNPICTURED_EVERY = 17;

export const hasPhoto = (player: Footballer): boolean => player.id % UNPICTURED_EVERY !== 0;

const playerRecord = (player: Footballer, links: Links): Player => {
  const { line, ...record } = player;
  if (!hasPhoto(player)) return record;
  const photo = links.player(player.id);
  return isBorrowed(player) ? { ...record, photo, photoLinked: true } : { ...record, photo };
};

const loanRecord = (player: Footballer, links: Links): Player => ({
  ...playerRecord(player, links),
  photo: links.file(`loans/${player.id}.png`),
});

/** A club as its page shows it. */
export const teamRecord = (football: Football, club: Club, links: Links): Team => {
  const { tla, venue, capacity, founded, city, colors, leagueIds, national } = club;
  const isKnown = capacity !== undefined;
  return {
    ...teamRef(club, links),
    tla,
    ...(venue ? { venue } : {}),
    ...(capacity ? { capacity } : {}),
    ...(founded ? { founded } : {}),
    // A source that knows little about a club gives a code in place of words.
    colors: isKnown ? colors.map(colorName).join(' / ') : colors[0],
    ...(city ? { address: [venue, city].filter(Boolean).join(', ') } : {}),
    ...(isKnown ? { website: links.news(`club-${club.id}`) } : {}),
    ...(isKnown || COMPLETE_CLUBS.includes(tla)
      ? { coach: { ...coachOf(football.seed, club), photo: links.coach(club.id) } }
      : {}),
    leagueIds: [...leagueIds],
    ...(national ? { national } : {}),
    ...(tla === SQUADLESS_CLUB
      ? {}
      : {
          squad: [
            ...football.squad(club.id).map(player => playerRecord(player, links)),
            ...loanedTo(football, tla).map(player => loanRecord(player, links)),
          ],
        }),
  };
};

/** Pictures and links of a club; most have a stadium, a few everything. */
export const teamArtRecord = (club: Club, links: Links): object => {
  const { id, tla, venue } = club;
  if (COMPLETE_CLUBS.includes(tla)) {
    const site = (name: string): string => links.news(`${name}-${id}`);
    return {
      badge: links.crest(id),
      banner: links.art('banners', id),
      stadiumPhoto: links.art('stadiums', id),
      jersey: links.art('jerseys', id),
      fanart: [links.art('fanart', id)],
      links: {
        website: site('club'),
        x: site('x'),
        instagram: site('instagram'),
        facebook: site('facebook'),
        youtube: site('videos'),
      },
    };
  }
  return venue
    ? { banner: links.art('banners', id), stadiumPhoto: links.art('stadiums', id) }
    : { miss: true };
};

/** A second source has the stadiums of some clubs that lack one in the first. */
export const otherStadium = ({ id, venue }: Club, links: Links): object | null =>
  venue || id % 2 ? null : { stadiumPhoto: links.art('stadiums', id) };
