/*
 * Draws the line of a match and the strip of league chips. A row puts the two clubs around a
 * middle cell, which works out from the match and the page clock whether to show a score or a
 * kick-off time, and which state goes below it. The strip is a controlled tab list: it reports a
 * click through onChange and marks whatever value the caller passes back.
 */
import { useLayoutEffect, useRef } from 'preact/hooks';
import { fitWords } from '../card/parts/teamName';
import { pageNow } from '../core/page/pageClock';
import { ClubBadge } from '../core/ui/ClubBadge';
import { clockTime } from '../core/ui/clockTime';
import { LiveMinute } from '../core/ui/LiveMinute';
import { turnTabs } from '../core/ui/turnTabs';
import { leagueById, visibleLeagues } from '../domain/match/leagues';
import type { Match, TeamRef } from '../domain/match/match';
import {
  fullTimeScore,
  isFinished,
  isLive,
  matchTime,
  statusNews,
} from '../domain/match/matchStates';
import { shortName } from '../domain/match/shortName';
import { LeagueLogo } from '../football/LeagueLogo';
import { TeamLink } from '../football/TeamLink';
import styles from './LeagueChips.module.css';

const nameOf = ({ name, short }: TeamRef): string => shortName(name, short);

function Club({ team }: { team: TeamRef }) {
  return (
    <TeamLink id={team.id} className={styles.club}>
      <ClubBadge src={team.crest} id={team.id} name={nameOf(team)} mute size={30} />
      <span style={fitWords(nameOf(team))}>{nameOf(team)}</span>
    </TeamLink>
  );
}

/** A goal rolls in and lights the cell up, once. */
function Score({ text }: { text: string }) {
  // The text at mount is kept for good, so a score that was there when the row appeared is drawn
  // plain. If it opens with "1 – 0" and turns into "2 – 0", the new text serves as a key, which
  // makes fresh elements and lets their animation start again at each further change. Going back
  // to "1 – 0" draws it plain again.
  const first = useRef(text);
  if (text === first.current) return <b>{text}</b>;
  return (
    <>
      <i key={`light ${text}`} />
      <b key={text} class={styles.news}>
        {text}
      </b>
    </>
  );
}

function When({ match }: { match: Match }) {
  // Judged by the page clock, not by the status alone. Where a match is live and also has status
  // news, live wins the state of the cell, though both texts are drawn.
  const live = isLive(match, pageNow());
  const score = fullTimeScore(match);
  const news = statusNews(match);
  return (
    <span class={styles.when} data-state={live ? 'live' : news ? 'off' : undefined}>
      {score ? <Score text={`${score.h} – ${score.a}`} /> : clockTime(matchTime(match))}
      {live && (
        <small>
          LIVE <LiveMinute match={match} />
        </small>
      )}
      {isFinished(match) && <small>FT</small>}
      {news && <small>{news}</small>}
    </span>
  );
}

interface RowProps {
  match: Match;
  /**
   * Without it the row has no button, and only the clubs can be clicked.
   */
  onOpen?(match: Match): void;
}

/** One match as a line of a timetable. The whole line opens it, but for the clubs: they lead to their pages. */
export function FixtureRow({ match, onOpen }: RowProps) {
  const { homeTeam, awayTeam } = match;
  return (
    <div class={styles.row}>
      {onOpen && (
        <button
          type="button"
          class={styles.open}
          aria-label={`${nameOf(homeTeam)} versus ${nameOf(awayTeam)}, open match details`}
          onClick={() => onOpen(match)}
        />
      )}
      <Club team={homeTeam} />
      <When match={match} />
      <Club team={awayTeam} />
    </div>
  );
}

interface ChipsProps {
  value: number;
  onChange(leagueId: number): void;
  /** Without it, all leagues of the season. */
  only?: readonly number[] | null;
}

const middleOf = ({ offsetLeft, offsetWidth }: HTMLElement): number => offsetLeft + offsetWidth / 2;

/** Chooses one league. The chosen one is in sight from the start, however many there are. */
export function LeagueChips({ value, onChange, only }: ChipsProps) {
  // Filtering the full list keeps its order, whatever the order of the ids in only. Null shows
  // every league, but an empty array shows none.
  const shown = visibleLeagues.filter(({ id }) => !only || only.includes(id));
  const strip = useRef<HTMLDivElement>(null);
  // Runs once, before the first paint, so the strip doesn't visibly jump; later choices leave the
  // scroll position alone. A chip at 300 with a width of 80 has its middle at 340, so a strip 360
  // wide scrolls to 340 - 180 = 160. The browser turns a negative result into 0.
  useLayoutEffect(() => {
    const chip = strip.current!.querySelector<HTMLElement>('[aria-selected="true"]');
    if (chip) strip.current!.scrollLeft = middleOf(chip) - strip.current!.clientWidth / 2;
  }, []);
  return (
    <div
      ref={strip}
      class={`tabs ${styles.chips}`}
      role="tablist"
      aria-label="Leagues"
      onKeyDown={turnTabs}
    >
      {shown.map(({ id, name }) => (
        <button
          key={id}
          type="button"
          role="tab"
          class="tab"
          aria-selected={id === value}
          tabIndex={id === value ? 0 : -1}
          onClick={() => onChange(id)}
        >
          <LeagueLogo league={leagueById(id)} />
          {name}
        </button>
      ))}
    </div>
  );
}
