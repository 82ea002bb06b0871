/*
 * Draws two cards with a line for each league: how fresh its data is, and where the data comes
 * from. `dataFreshness` and `leagueCoverage` judge the active leagues against the page's clock and
 * return rows, and `LeaguesCard` alone decides how these are sorted, counted and folded. A new
 * card of this kind needs only rows with an id, a name, a level and a text.
 */
import type { ComponentChildren } from 'preact';
import { pageNow } from '../../core/page/pageClock';
import type { Freshness } from '../../core/stores/matches/serverRecords';
import { type Level, LevelMark } from '../../core/ui/Level';
import type { LiveFeedState } from '../../domain/clubs/footballRecords';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import { HealthCard } from '../ui/HealthCard';
import styles from './ApiHealth.module.css';
import { dataFreshness } from './dataFreshness';
import { Fold } from './Fold';
import { leagueCoverage } from './leagueCoverage';

interface Row {
  /**
   * Becomes the line's key, so it must be unique within a card.
   */
  id: number | string;
  name: string;
  level: Level;
  text: ComponentChildren;
}

interface CardProps {
  title: string;
  note: string;
  /** Shown in the heading while every league is well. */
  calm: string;
  rows: readonly Row[];
}

const lineOf = ({ id, name, level, text }: Row) => (
  <li key={id}>
    <LevelMark level={level} />
    <p>
      <b>{name}</b> <span class="muted">{text}</span>
    </p>
  </li>
);

/** A line for each league; the heading counts those that aren't well; the others are folded away below them. */
function LeaguesCard({ title, note, calm, rows }: CardProps) {
  const well = rows.filter(row => row.level === 'ok');
  // Everything but 'ok' stays in plain view, 'none' included. Both filters keep the order of the
  // rows.
  const ill = rows.filter(row => row.level !== 'ok');
  const count = (level: Level): number => rows.filter(row => row.level === level).length;
  const [bad, warn] = [count('bad'), count('warn')];
  // The worst level wins: a single red league makes the card red, however many are amber.
  const level = bad ? 'bad' : warn ? 'warn' : 'ok';
  // 2 bad and 1 warn give '2 red, 1 amber'. A count of 0 is filtered out before joining, so 0 and
  // 1 give '1 amber'. With neither, the text is empty and `calm` takes its place.
  const word = [bad && `${bad} red`, warn && `${warn} amber`].filter(Boolean).join(', ');
  return (
    <HealthCard title={title} level={level} word={word || calm} isWide>
      <p class="muted">{note}</p>
      {ill.length > 0 && <ul class={styles.leagues}>{ill.map(lineOf)}</ul>}
      {well.length > 0 && (
        <Fold level="ok" title={`${well.length} well`} class={styles.leagues}>
          {well.map(lineOf)}
        </Fold>
      )}
    </HealthCard>
  );
}

/**
 * Needs a finished reading, so the parent leaves the card out until there is one.
 */
export function DataFreshnessCard({ reading }: { reading: Freshness }) {
  return (
    <LeaguesCard
      title="Data freshness"
      note="Red means a job has probably stopped. Only leagues in season are listed."
      calm="All fresh"
      rows={dataFreshness(ACTIVE_LEAGUES, reading, pageNow())}
    />
  );
}

type Feeds = Readonly<Record<string, LiveFeedState>>;

export function LeagueCoverageCard({ feeds }: { feeds: Feeds | undefined }) {
  // `feeds` may still be undefined here, and is passed on like that: the card lists its leagues
  // without waiting for the feeds. Below, `data` and `live` are merged into the one text that a
  // row has room for.
  const rows = leagueCoverage(ACTIVE_LEAGUES, feeds, pageNow());
  return (
    <LeaguesCard
      title="League coverage"
      note="Where each league's data comes from, and whether the instant live feed watches it."
      calm="All watched"
      rows={rows.map(({ data, live, ...row }) => ({
        ...row,
        text: `Data: ${data} · Live: ${live}`,
      }))}
    />
  );
}
