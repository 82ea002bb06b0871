import type { StandingRow } from '../../domain/clubs/footballRecords';
import { formSummary } from '../../domain/match/teamForm';
import { FormChips, opponentOf } from './FormChips';
import styles from './panels.module.css';
import { Section } from './Section';
import type { SheetFacts, SheetSide } from './sheetFacts';

export function FormPanel({ facts: { home, away } }: { facts: SheetFacts }) {
  const sides = [home, away];
  return (
    <>
      {sides.some(({ form }) => form.length > 0) && (
        <Section title="Recent form">
          <div class={styles.columns}>
            {sides.map(side => (
              <RecentForm key={side.name} {...side} />
            ))}
          </div>
        </Section>
      )}
      {sides.some(({ row }) => row) && (
        <Section title="League table">
          <div class={styles.columns}>
            {sides.map(({ name, row }) => (
              <section key={name} aria-label={`${name} league position`}>
                <h4>{name}</h4>
                {row ? <TableRow row={row} /> : <p class="muted">Not in the table</p>}
              </section>
            ))}
          </div>
        </Section>
      )}
    </>
  );
}

function RecentForm({ name, form }: SheetSide) {
  const { w, d, l, gf, ga } = formSummary(form);
  return (
    <section aria-label={`${name} recent form`}>
      <h4>{name}</h4>
      <FormChips form={form} />
      <p class="muted small">
        {w}W {d}D {l}L · {gf} scored, {ga} conceded
      </p>
      <ol class={styles.results}>
        {form.map(entry => (
          <li key={entry.date} data-result={entry.result}>
            <span>{opponentOf(entry)}</span>
            <b>
              {entry.gf}–{entry.ga}
            </b>
          </li>
        ))}
      </ol>
    </section>
  );
}

const perGame = (goals: number, games: number): string =>
  games > 0 ? (goals / games).toFixed(1) : '–';

function TableRow({ row }: { row: StandingRow }) {
  const { position, points, playedGames, won, draw, lost, goalDifference } = row;
  return (
    <>
      <p class={styles.position}>
        #{position}{' '}
        <small>
          {points} pts · {playedGames} played
        </small>
      </p>
      <dl class={styles.figures}>
        <dt>Record</dt>
        <dd>
          {won}-{draw}-{lost}
        </dd>
        <dt>Goal diff</dt>
        <dd>{goalDifference > 0 ? `+${goalDifference}` : goalDifference}</dd>
        <dt>Scores / game</dt>
        <dd>{perGame(row.goalsFor, playedGames)}</dd>
        <dt>Concedes / game</dt>
        <dd>{perGame(row.goalsAgainst, playedGames)}</dd>
      </dl>
    </>
  );
}
