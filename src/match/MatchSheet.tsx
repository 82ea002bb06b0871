import { useMemo, useState } from 'preact/hooks';
import { kickOffText } from '../card/parts/kickOffText';
import { Dialog } from '../core/ui/Dialog';
import { Skeleton } from '../core/ui/Skeleton';
import { useRootMark } from '../core/ui/useRootMark';
import type { Match } from '../domain/match/match';
import { useClubColors } from '../football/useClubColors';
import { useLiveScores } from '../football/useLiveScores';
import styles from './MatchSheet.module.css';
import { RoomTabStrip } from './RoomTabStrip';
import { FormPanel } from './sheet/FormPanel';
import { OverviewPanel } from './sheet/OverviewPanel';
import { PlayersPanel } from './sheet/PlayersPanel';
import { RivalryPanel } from './sheet/RivalryPanel';
import { RoomButton } from './sheet/RoomButton';
import { SheetHead } from './sheet/SheetHead';
import { type SheetFacts, sheetFacts } from './sheet/sheetFacts';
import { type SheetMatches, useSheetReads } from './sheet/useSheetReads';

export const MATCH_SHEET_TABS = [
  ['overview', 'Overview'],
  ['form', 'Form & table'],
  ['rivalry', 'Rivalry'],
  ['players', 'Players'],
] as const;
type SheetTab = (typeof MATCH_SHEET_TABS)[number][0];

interface Props {
  match: Match;
  matchesRepo: SheetMatches;
  onClose(): void;
}

/** All that helps to predict a match, or to look back at it. */
export function MatchSheet({ match: opened, matchesRepo, onClose }: Props) {
  const match = useLiveScores(
    matchesRepo,
    useMemo(() => [opened], [opened]),
  )[0]!;
  const { value: reads, isPartial } = useSheetReads(match, matchesRepo);
  const facts = useMemo(() => reads && sheetFacts(match, reads), [match, reads]);
  useRootMark('still', 'sheet');
  const [chosen, choose] = useState<SheetTab>('overview');
  const tabs = MATCH_SHEET_TABS.filter(([id]) => isOffered(id, facts));
  const tab = tabs.some(([id]) => id === chosen) ? chosen : 'overview';
  const { home, away } = useClubColors(match);
  return (
    <Dialog title="Match details" hideTitle class={styles.sheet} onClose={onClose}>
      <div style={{ '--home': home, '--away': away }}>
        <SheetHead match={match} onGo={onClose} />
        <div class={styles.body}>
          <RoomButton match={match} onGo={onClose} />
          <MatchFacts match={match} venue={match.venue || reads?.teams.home?.venue} />
          <RoomTabStrip<SheetTab> tabs={tabs} tab={tab} onPick={choose} label="Match sections" />
          <div class={styles.panel} role="tabpanel">
            {facts && !(isPartial && isBare(tab, facts)) ? (
              <Panel tab={tab} match={match} facts={facts} />
            ) : (
              <Skeleton blocks={[260]} />
            )}
          </div>
        </div>
      </div>
    </Dialog>
  );
}

const isOffered = (tab: SheetTab, facts: SheetFacts | undefined): boolean => {
  switch (tab) {
    case 'form':
      return [facts?.home, facts?.away].some(side => side && (side.form.length > 0 || side.row));
    case 'players':
      return Boolean(facts && (facts.hasScorers || facts.news.length));
    default:
      return true;
  }
};

/** A tab that could only say that there is nothing. */
const isBare = (tab: SheetTab, { h2h, note, home, away }: SheetFacts): boolean =>
  tab === 'rivalry'
    ? !h2h
    : tab === 'overview' && !note && [home, away].every(({ form, row }) => !form.length && !row);

function Panel({ tab, match, facts }: { tab: SheetTab; match: Match; facts: SheetFacts }) {
  switch (tab) {
    case 'form':
      return <FormPanel facts={facts} />;
    case 'rivalry':
      return <RivalryPanel match={match} facts={facts} />;
    case 'players':
      return <PlayersPanel facts={facts} />;
    default:
      return <OverviewPanel facts={facts} />;
  }
}

function MatchFacts({ match, venue }: { match: Match; venue?: string | null }) {
  const kickOff = kickOffText(match);
  return (
    <dl class={styles.facts} aria-label="Match facts">
      {kickOff && (
        <>
          <dt>Kick-off</dt>
          <dd>{kickOff}</dd>
        </>
      )}
      {match.competition?.name && (
        <>
          <dt>Competition</dt>
          <dd>{match.competition.name}</dd>
        </>
      )}
      {venue && (
        <>
          <dt>Venue</dt>
          <dd>{venue}</dd>
        </>
      )}
    </dl>
  );
}
