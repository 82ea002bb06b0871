import { SplitBar } from '../stats/SplitBar';
import { FormChips } from './FormChips';
import styles from './panels.module.css';
import { Section } from './Section';
import type { SheetFacts } from './sheetFacts';

export function OverviewPanel({ facts }: { facts: SheetFacts }) {
  const { home, away, edge, note } = facts;
  const sides = [home, away];
  const hasForm = sides.some(({ form }) => form.length > 0);
  const hasRow = sides.some(({ row }) => row);
  return (
    <>
      {note && (
        <Section
          title={note.kind === 'recap' ? 'Recap' : 'Preview'}
          label={note.kind === 'recap' ? 'AI recap' : 'AI preview'}
        >
          <p class={styles.prose}>{note.text}</p>
          <p class="muted small">Written by AI from the match stats shown here.</p>
        </Section>
      )}
      {edge !== null && (
        <Section title="Form edge">
          <p class={styles.ends}>
            <span>{home.name}</span>
            <span>{away.name}</span>
          </p>
          <SplitBar home={edge} away={100 - edge} />
          <p class="muted small">
            {edge}% – {100 - edge}% · last five results and league position. A guide, not a
            guarantee.
          </p>
        </Section>
      )}
      {hasForm && (
        <Section title="Last five">
          {sides.map(({ name, form }) => (
            <div key={name} class={styles.pair}>
              {name}
              <FormChips form={form} />
            </div>
          ))}
        </Section>
      )}
      {hasRow && (
        <Section title="League position" label="Positions">
          {sides.map(({ name, row }) => (
            <p key={name} class={styles.pair}>
              {name}
              {row ? (
                <b>
                  #{row.position} <small>{row.points} pts</small>
                </b>
              ) : (
                <b>–</b>
              )}
            </p>
          ))}
        </Section>
      )}
      {edge === null && !hasForm && !hasRow && (
        <p class="muted">Form and table data for this match is not loaded yet.</p>
      )}
    </>
  );
}
