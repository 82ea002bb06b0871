import type { NewsItem } from '../../../src/domain/playerNews';
import type { Club } from '../clubs';
import { COMPLETE_CLUBS } from '../clubs.data';
import type { Football } from '../football';
import { pick, randomFor, shuffled } from '../random';
import { INTERNATIONAL } from '../squads';
import type { Links } from './links';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

const HEADLINES = [
  '{player} set for new deal at {club}',
  '{club} coach praises {player} after training',
  '{player}: "We can still do something special at {club}"',
  'Injury update: {player} back with the {club} squad',
  'Why {player} is the key to the {club} midfield',
  'Inside the {club} academy: the next {player}?',
  '{club} fans vote {player} player of the month',
  'Five things we learned from {club} this week',
  'Ticket news: {club} open a new family stand',
  '{player} on pressure, patience and life at {club}',
];
const SOURCES = ['Matchday Wire', 'The Touchline', 'Corner Flag', 'Ninety Minutes Daily'];

const USUAL_COUNT = 3;
const COMPLETE_COUNT = 8;

const countFor = (club: Club): number =>
  COMPLETE_CLUBS.includes(club.tla) || club.tla === INTERNATIONAL.country
    ? COMPLETE_COUNT
    : USUAL_COUNT;

/** The headlines about a club on one day. Who plays for club and country is named in both. */
export const newsOf = (football: Football, club: Club, now: number, links: Links): NewsItem[] => {
  const day = Math.floor(now / DAY_MS);
  const random = randomFor(football.seed, 'news', club.id, day);
  const squad = football.squad(club.id);
  const star = [INTERNATIONAL.club, INTERNATIONAL.country].some(tla => tla === club.tla)
    ? squad[INTERNATIONAL.place]!
    : pick(random, squad);
  // The star comes first, so the first headline has to be about somebody.
  const texts = shuffled(random, HEADLINES).sort(
    (a, b) => Number(b.includes('{player}')) - Number(a.includes('{player}')),
  );
  return texts.slice(0, countFor(club)).map((text, place) => ({
    title: text
      .replace('{player}', (place ? pick(random, squad) : star).name)
      .replace('{club}', club.short),
    link: links.news(`${club.id}-${day}-${place}`),
    source: pick(random, SOURCES),
    ts: day * DAY_MS - (place * 7 + Math.floor(random() * 5)) * HOUR_MS,
  }));
};
