/*
 * Tells whether a free source has the Egyptian league, from the stored result of a test that runs
 * elsewhere. `readEgyptProbe` turns the raw record into a time, a verdict and a part for each
 * source. The verdict picks the heading through `VERDICTS`, while each source's line is written
 * from its own part, so a source's figures and error are shown whatever the verdict says.
 */
import { pageNow } from '../../core/page/pageClock';
import { timeAgo } from '../../domain/match/matchTimes';
import type { Stored } from '../reading';
import { HealthCard } from '../ui/HealthCard';
import { readEgyptProbe } from './records';

/**
 * The type admits undefined because the verdict is stored text: one that isn't listed here counts
 * as no source found.
 */
const VERDICTS: Readonly<Record<string, string | undefined>> = {
  sap: 'SportsAPI Pro has it',
  'api-football': 'API-Football has it',
  thesportsdb: 'TheSportsDB has it',
};

const NO_SAP_KEY = 'key not set on the server (add SPORTSAPIPRO_KEY in Railway > Variables)';
const NO_AF_KEY =
  'APIFOOTBALL_KEY is not set on the server (add it in Railway > Variables; it is only in GitHub now)';

/**
 * Both helpers bring their own separator and return nothing for empty text, so no stray comma or
 * dot is left in the sentence.
 */
const sampleText = (sample: string): string => (sample ? `, e.g. ${sample}` : '');
const errorText = (error: string): string => (error ? ` · ${error}` : '');

interface Props {
  /** Undefined while it is being read. */
  probe: Stored | null | undefined;
}

/** Which free source carries the Egyptian league. */
export function EgyptLeagueCard({ probe }: Props) {
  // Shared by both outcomes below, so the title stays the same once the record arrives. Only
  // undefined counts as loading; null means that it was read and there is none.
  const card = {
    title: 'Egyptian league: which free source has it?',
    label: 'Egyptian league test',
    isLoading: probe === undefined,
  };
  if (!probe) {
    return (
      <HealthCard {...card} word="No answer yet">
        <p class="muted">The test runs by itself every 12 hours (a few requests). No answer yet.</p>
      </HealthCard>
    );
  }
  const { ts, verdict, sap, af, sdb } = readEgyptProbe(probe);
  // 'sap' gives 'SportsAPI Pro has it', level 'ok' and the word 'Found'. A verdict outside the
  // table gives undefined, hence 'warn' and 'No source'. In the lines below, a source not `tried`
  // shows its missing key, except TheSportsDB, whose line is left out.
  const found = VERDICTS[verdict];
  return (
    <HealthCard {...card} level={found ? 'ok' : 'warn'} word={found ? 'Found' : 'No source'}>
      <p>
        Tested {timeAgo(ts, pageNow())}. Verdict: <b>{found ?? 'no free source answered'}</b>.
      </p>
      <p>
        SportsAPI Pro:{' '}
        {sap.tried
          ? `${sap.count('egyptToday')} Egyptian league match(es) in the next 3 days (${sap.count('daysSeen')}/3 days read), live endpoint status ${sap.text('liveStatus') || 'n/a'}`
          : NO_SAP_KEY}
        {errorText(sap.error)}
      </p>
      <p>
        API-Football:{' '}
        {af.tried
          ? `season ${af.text('season')}: ${af.count('upcoming')} upcoming, ${af.count('last')} recent${sampleText(af.sample)}`
          : NO_AF_KEY}
        {errorText(af.error)}
      </p>
      {sdb.tried && (
        <p>
          TheSportsDB (free): {sdb.count('upcoming')} upcoming, {sdb.count('past')} recent,{' '}
          {sdb.count('season')} in the 2026-27 season list{sampleText(sdb.sample)}
          {errorText(sdb.error)}
        </p>
      )}
    </HealthCard>
  );
}
