/*
 * Shows the last recorded answer of ESPN to the server, with the result for each code and way that
 * was tried. `readEspnSelf` reads the stored check, and its level is translated into a mark and a
 * word. The time of the check comes first: without one, the level is ignored and the card says
 * that there was no check.
 */
import { pageNow } from '../../core/page/pageClock';
import type { Level } from '../../core/ui/Level';
import { timeAgo } from '../../domain/match/matchTimes';
import type { Stored } from '../reading';
import { HealthCard } from '../ui/HealthCard';
import styles from './ApiHealth.module.css';
import { readEspnSelf } from './records';

type Finding = readonly [Level, string];

const FINDINGS: Readonly<Record<string, Finding>> = {
  ok: ['ok', 'Answers'],
  variant: ['ok', 'Answers another way'],
  partial: ['bad', 'Answers in part'],
  unknown: ['none', 'Not known'],
};
/**
 * For every stored level that isn't a key of `FINDINGS`, so an unfamiliar one shows as bad rather
 * than passing unnoticed.
 */
const REFUSED: Finding = ['bad', 'Refuses'];

/** How the one source of live scores answers the server. */
export function EspnServerCard({ check }: { check: Stored | null | undefined }) {
  // Undefined and null both become an empty record and end in the text for no check; only
  // undefined also marks the card as loading.
  const { ts, level: stored, text, rows } = readEspnSelf(check ?? {});
  // `hasOwn` keeps names that every object inherits, such as 'constructor', from being taken for a
  // finding.
  const finding = Object.hasOwn(FINDINGS, stored) ? FINDINGS[stored]! : REFUSED;
  const [level, word] = ts ? finding : (['none', 'No check yet'] as const);
  return (
    <HealthCard
      title="ESPN and the server"
      level={level}
      word={word}
      isLoading={check === undefined}
    >
      {ts ? (
        <>
          <p class={styles.told} data-level={level}>
            <b>{text}</b> · checked {timeAgo(ts, pageNow())}
          </p>
          <p class="muted">
            {rows.map(({ code, way, status }) => `${code} way ${way}: ${status}`).join(' · ')}
          </p>
        </>
      ) : (
        <p class="muted">
          The server asks ESPN once an hour how it answers (6 tiny requests). No answer recorded
          yet.
        </p>
      )}
      <p class="muted">
        Live scores come only from ESPN. If it refuses the server, the live check retries with a
        browser identity and ESPN's second address (ways 2 and 3).
      </p>
    </HealthCard>
  );
}
