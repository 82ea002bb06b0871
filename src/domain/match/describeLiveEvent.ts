/*
 * Turns a live event into the three texts of a toast or notification. `describeLiveEvent` works
 * out the team labels and the score once, then picks the wording by event type; goals and full
 * time have helpers that supply only title and sub. Nothing is stored, so equal events give equal
 * texts.
 */
import { LIVE_EVENT_TITLES, type LiveEvent, liveSnapshot, teamLabel } from './liveEvents';

/** The lines of a live event on a toast or a phone notification. */
export interface LiveEventText {
  title: string;
  line: string;
  /** May be empty, and may hold two lines. */
  sub: string;
  type: LiveEvent['type'];
}

const TITLES: Readonly<Record<string, string>> = LIVE_EVENT_TITLES;
const CARD_TITLES = { yellow: '🟨 Yellow card', red: '🟥 Red card' } as const;
const GOAL_KINDS: Readonly<Record<string, string>> = { og: 'Own goal', pen: 'Penalty' };

/**
 * A minute of 0 gives no mark, just like a missing one.
 */
const minuteMark = (minute: number | string | null | undefined): string =>
  minute ? `${minute}'` : '';

const joined = (...parts: (string | null | undefined)[]): string =>
  parts.filter(Boolean).join(' · ');

const goalText = ({ match, ...goal }: LiveEvent): Pick<LiveEventText, 'title' | 'sub'> => {
  // A goal with a named player shows its own minute before the match's: 21 wins over 23. An
  // ordinary goal has no entry in `GOAL_KINDS`, so `joined` drops that part.
  if (goal.player) {
    return {
      title: `⚽ GOAL! ${goal.player}`,
      sub: joined(GOAL_KINDS[goal.kind ?? ''], minuteMark(goal.min ?? match.minute)),
    };
  }
  const sub = goal.scorer ? joined(`${goal.scorer} score`, minuteMark(match.minute)) : 'Goal';
  return { title: LIVE_EVENT_TITLES.goal, sub };
};

const fullTimeText = (event: LiveEvent): Pick<LiveEventText, 'title' | 'sub'> => {
  const { homeTeam, awayTeam } = event.match;
  const { h, a } = liveSnapshot(event.match);
  const verdict = h === a ? 'Draw' : `${teamLabel(h > a ? homeTeam : awayTeam)} win`;
  // "No goals" needs a 0–0 score. With goals but no scorer names this part stays empty and is
  // filtered out, which avoids a blank first line.
  const scorers = event.scorers || (h + a === 0 ? 'No goals' : '');
  return {
    title: `🏁 Full time · ${verdict}`,
    sub: [scorers, event.statsLine].filter(Boolean).join('\n'),
  };
};

export const describeLiveEvent = (event: LiveEvent): LiveEventText => {
  const { type, match, card } = event;
  const home = teamLabel(match.homeTeam);
  const away = teamLabel(match.awayTeam);
  const { h, a } = liveSnapshot(match);
  const fixture = `${home} vs ${away}`;
  const line = `${home} ${h}–${a} ${away}`;
  switch (type) {
    case 'trovalo':
      return { type, title: LIVE_EVENT_TITLES.trovalo, line: fixture, sub: '' };
    case 'roomopen':
      return {
        type,
        title: '💬 Match room is open',
        line: fixture,
        sub: 'Join the chat and follow the live commentary',
      };
    case 'card':
      // Without card details the switch is left, and the general return below still gives a title
      // and the score.
      if (!card) break;
      return {
        type,
        title: joined(CARD_TITLES[card.kind], card.name),
        line,
        sub: joined(teamLabel(match[`${card.side}Team`]), minuteMark(card.min)),
      };
    case 'goal':
      return { type, line, ...goalText(event) };
    case 'halftime':
      return { type, title: LIVE_EVENT_TITLES.halftime, line, sub: event.scorers ?? '' };
    case 'fulltime':
      return { type, line, ...fullTimeText(event) };
  }
  // Second halves and corrections also end here.
  return { type, title: TITLES[type] ?? 'Update', line, sub: '' };
};
