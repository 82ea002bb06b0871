import { titleMentionsTeam } from '../../src/domain/clubs/names/titles';
import type { Figures } from '../figures';

const TOWNS =
  'ald bex cor dun elm far gor hal ing jar kel lin mor nor oak pel ros sal tor wen'.split(' ');
const ENDINGS =
  'bury cester dale field ford ham haven mouth ton wick stead port bridge gate more'.split(' ');
const KINDS = ['United', 'City', 'Town', 'Rovers', 'FC'];
const WORDS = [
  'HIGHLIGHTS',
  'Late drama',
  'All goals',
  'ملخص مباراة الأهلي والزمالك',
  'Transfer news',
];

const makeClubs = (count: number) =>
  Array.from({ length: count }, (_, id) => {
    const town =
      TOWNS[id % TOWNS.length]! + ENDINGS[Math.floor(id / TOWNS.length) % ENDINGS.length]!;
    const name = `${town[0]!.toUpperCase()}${town.slice(1)} ${KINDS[id % KINDS.length]}`;
    return { id, name, short: name.split(' ')[0]! };
  });

const makeHeadlines = (count: number, clubs: { name: string }[]) =>
  Array.from({ length: count }, (_, n) => {
    const home = clubs[(n * 7) % clubs.length]!;
    const away = clubs[(n * 13 + 1) % clubs.length]!;
    return `${WORDS[n % WORDS.length]} | ${home.name} ${n % 5}-${n % 3} ${away.name} | Round ${n}`;
  });

/** Milliseconds to test every headline against every club, all of them new to the memos. */
const timeMatching = (headlineCount: number, clubCount: number): number => {
  const clubs = makeClubs(clubCount);
  const headlines = makeHeadlines(headlineCount, clubs);
  const start = performance.now();
  let named = 0;
  for (const headline of headlines) {
    for (const club of clubs) if (titleMentionsTeam(headline, club, clubs)) named++;
  }
  if (named < headlineCount) throw new Error('Headlines are not matched to their clubs');
  return performance.now() - start;
};

export default async function titles(): Promise<Figures> {
  timeMatching(500, 100);
  const whole = timeMatching(5000, 300);
  return {
    '5,000 headlines against 300 clubs, ms': whole,
    'twice the headlines, times as long': whole / timeMatching(2500, 300),
    'twice the clubs, times as long': whole / timeMatching(5000, 150),
  };
}
