/** What the app has and what it will get. Edited with each release. */

export interface RoadmapPhase {
  n: number;
  title: string;
  state: 'done' | 'now' | 'later';
  /** 1 when it is done. */
  items: readonly (readonly [text: string, done: 0 | 1])[];
}

const done = (...texts: string[]) => texts.map(text => [text, 1] as const);
const open = (...texts: string[]) => texts.map(text => [text, 0] as const);

export const ROADMAP: readonly RoadmapPhase[] = [
  {
    n: 0,
    title: 'Foundation',
    state: 'done',
    items: done(
      'Sign in, safe data, navigation',
      'Fixtures, standings, prediction card',
      'Clubs, squads, stats, head-to-head',
    ),
  },
  {
    n: 1,
    title: 'Data cleanup',
    state: 'now',
    items: [
      ...done(
        'Photos in any format (JPG, HEIC…)',
        'Tech health dashboard',
        'Club and national-team photos kept apart',
        'Star photo editing with history',
        'Club desk (fill missing club facts)',
        'International tournaments',
        'Control room for admin and helpers',
        'Cover-player drop-down on match cards',
        'Celebration pictures in goal alerts',
        'Per-league goal commentary sounds',
      ),
      ...open('Real-data runs after the Nov 1 reset'),
    ],
  },
  {
    n: 2,
    title: 'Identity',
    state: 'now',
    items: done(
      'Profiles: avatar, bio, interests',
      'Several favourite clubs and players',
      'Welcome tour',
      'Report system',
      'Avatars around the app',
      'Following players',
      'Full player pages',
      'News per player and club',
      'Prediction history',
      'Alerts for followed players',
    ),
  },
  {
    n: 3,
    title: 'Match room',
    state: 'now',
    items: done(
      'Public chat (opens 30 min before kick-off)',
      'Countdown to opening',
      'Rooms open now on Home',
      'Match rooms tab',
      'Reminders before the room opens',
      'Live commentary and last-action pitch',
      'Push alerts: room open, goals, cards (even with the app closed)',
      '🔔 Per-match alerts',
      'Line-ups, statistics and play-by-play tabs',
      'Room admin controls (close, slow mode, mute)',
      'Room coverage switch per league',
      'Room moderator role',
    ),
  },
  {
    n: 4,
    title: 'Social',
    state: 'later',
    items: open('Follow people', 'Badges and achievements', 'Private messages (mutual followers)'),
  },
  {
    n: 5,
    title: 'Economy',
    state: 'later',
    items: open(
      'Mini games (open-source or our own)',
      'Currencies and stores (league, VIP)',
      'Power-ups and pokes',
      'Brawl (triggered match-room event, uses store power-ups)',
      'Gifts',
      'Custom tournaments',
      'Data packs and mini downloader',
    ),
  },
  {
    n: 6,
    title: 'Polish',
    state: 'later',
    items: [
      ...done(
        'Five-tab bottom bar with tab strips',
        'Graphics presets (Auto, High, Medium, Low)',
        'Lock-in seal on every prediction',
        'New card surfaces and holographic light',
        'New sounds with master volume',
        'Goal replay and shot map made clearer',
        'Africa Cup of Nations qualifiers (Egypt matches) covered',
        'Live screens that re-attach by themselves',
        'Locking and scoring by the server only (tamper-proof picks; rules file ready to publish)',
      ),
      ...open(
        'Egyptian Arabic, then more languages',
        'Master control for admin (edit anything in one place)',
        'Phone-push pictures for goals',
        'Full guided tour + points rules explained',
        'Admin switch to force-show tournaments',
      ),
    ],
  },
];

export const roadmapProgress = ({ items }: RoadmapPhase): { done: number; total: number } => ({
  done: items.filter(([, isDone]) => isDone).length,
  total: items.length,
});
