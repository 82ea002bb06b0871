import type { HeadToHead } from '../../domain/clubs/footballRecords';
import { fdLeagues } from '../../domain/match/leagues';
import { teamLabel } from '../../domain/match/liveEvents';
import type { Match } from '../../domain/match/match';
import { fullTimeScore } from '../../domain/match/matchStates';
import styles from './panels.module.css';
import { Section } from './Section';
import type { SheetFacts } from './sheetFacts';

interface Props {
  match: Match;
  facts: SheetFacts;
}

const MEETINGS = 5;

const dayOf = (date: string): string =>
  new Date(date).toLocaleDateString(undefined, { year: 'numeric', month: 'short', day: 'numeric' });

export function RivalryPanel({ match, facts }: Props) {
  return (
    <Section title="Rivalry history" label="Rivalry">
      {facts.h2h ? (
        <Record h2h={facts.h2h} home={facts.home.name} away={facts.away.name} />
      ) : (
        <NoRecord match={match} meetings={facts.meetings} />
      )}
    </Section>
  );
}

interface Meeting {
  date: string;
  text: string;
}

function Meetings({ label, meetings }: { label: string; meetings: readonly Meeting[] }) {
  return (
    <ul class={styles.meetings} aria-label={label}>
      {meetings.map(({ date, text }) => (
        <li key={date}>
          <time dateTime={date}>{dayOf(date)}</time> {text}
        </li>
      ))}
    </ul>
  );
}

/** Only one source has old meetings; for its leagues, they will come. */
function NoRecord({ match, meetings }: { match: Match; meetings: readonly Match[] }) {
  const willCome = !match.leagueId || fdLeagues.some(({ id }) => id === Number(match.leagueId));
  return (
    <>
      <p class="muted">
        {willCome
          ? 'No earlier meetings loaded for this match yet. Rivalry records are prepared up to two weeks before kick-off.'
          : 'Full rivalry history is not available for this competition. Meetings found this season are shown below.'}
      </p>
      {meetings.length > 0 && (
        <Meetings
          label="Meetings this season"
          meetings={meetings.map(each => {
            const { h, a } = fullTimeScore(each)!;
            const text = `${teamLabel(each.homeTeam)} ${h}–${a} ${teamLabel(each.awayTeam)}`;
            return { date: each.utcDate, text };
          })}
        />
      )}
    </>
  );
}

function Record({ h2h, home, away }: { h2h: HeadToHead; home: string; away: string }) {
  const { total, homeWins, draws, awayWins } = h2h;
  const figures = [
    ['home', homeWins, `${home} wins`],
    ['draw', draws, 'Draws'],
    ['away', awayWins, `${away} wins`],
  ] as const;
  return (
    <section class={styles.record} aria-label="Head to head">
      <div class={styles.shares} aria-hidden="true">
        {figures.map(([who, count]) => (
          <i key={who} data-who={who} style={{ width: `${Math.round((count / total) * 100)}%` }} />
        ))}
      </div>
      <dl class={styles.counts}>
        {figures.map(([who, count, label]) => (
          <div key={who}>
            <dd>{count}</dd>
            <dt>{label}</dt>
          </div>
        ))}
      </dl>
      <p class="muted small">
        Last {total} meetings · goals {h2h.homeGoals}–{h2h.awayGoals}
      </p>
      <Meetings
        label="Last meetings"
        meetings={h2h.matches.slice(0, MEETINGS).map(({ date, home, hg, ag, away }) => ({
          date,
          text: `${home} ${hg}–${ag} ${away}`,
        }))}
      />
    </section>
  );
}
