/*
 * Shows matches, tables and scorers in four tabs, for the leagues a person has chosen or for all
 * of them. The chosen leagues come from useFixtureLeagues and narrow both the chips and the league
 * that the tabs may show. Today's tab takes the whole list of leagues, while the other three take
 * the one league of the chips. The picker opens above the tabs and hides the chips. Rows in the
 * first two tabs hand their match up to the page, which opens the sheet.
 */
import { useReducer, useRef, useState } from 'preact/hooks';
import { lazyPage } from '../core/loading/lazyPage';
import type { PageProps } from '../core/pageProps';
import { Failure } from '../core/ui/Failure';
import { useVisitState } from '../core/ui/useVisitState';
import { ACTIVE_LEAGUES, myLeagues } from '../domain/match/leagues';
import type { Match } from '../domain/match/match';
import { RoomTabStrip } from '../match/RoomTabStrip';
import styles from './FixturesPage.module.css';
import { LeagueFixtures } from './fixtures/LeagueFixtures';
import { StandingsTable } from './fixtures/StandingsTable';
import { TodayMatches } from './fixtures/TodayMatches';
import { TopScorers } from './fixtures/TopScorers';
import { useFixtureLeagues } from './fixtures/useFixtureLeagues';
import { useLeagueFixtures } from './fixtures/useLeagueFixtures';
import { LeagueChips } from './LeagueChips';
import { LeaguePicker } from './LeaguePicker';

/**
 * A dynamic import, so the sheet's code can stay out of this page's own bundle.
 */
const MatchSheet = lazyPage(async () => (await import('../match/MatchSheet')).MatchSheet);

const TABS = [
  ['today', 'Today'],
  ['fixtures', 'Fixtures'],
  ['table', 'Table'],
  ['scorers', 'Top scorers'],
] as const;
/**
 * The ids stay literal types through "as const", so a tab added to TABS also needs a case in
 * content.
 */
type Tab = (typeof TABS)[number][0];

const PICKER_INTRO =
  'Pick the leagues you want on the Fixtures page. This does not change your predictions. Pick none to see every league.';

/** The league that the tabs show. Its earlier results close when another one is chosen. */
interface Selected {
  id: number;
  withHistory: boolean;
}
/**
 * Each new choice starts without history, which is how the earlier results close when the league
 * changes.
 */
const selected = (id: number): Selected => ({ id, withHistory: false });

/** Today's matches, and the fixtures, the table and the scorers of each league. */
export default function FixturesPage({ services, user, name }: PageProps) {
  const { matches, repo, playerPhotos } = services;
  const { chosen, save, error } = useFixtureLeagues(repo, name, user);
  const [isPicking, setPicking] = useState(false);
  const [tab, openTab] = useVisitState<Tab>('fixturesTab', 'today');
  const [wanted, select] = useVisitState('fixturesLeague', selected(ACTIVE_LEAGUES[0]!.id));
  // An empty choice offers every league, not none.
  const isOffered = !chosen.length || chosen.includes(wanted.id);
  // The wanted league is replaced for display only and not overwritten. With chosen [2014] and
  // wanted 2021, the tabs show 2014 without history; once 2021 is among the chosen again, it comes
  // back.
  const league = isOffered ? wanted : selected(chosen[0]!);
  // Only a change of the number matters: it gives useLeagueFixtures a new argument after a failed
  // load.
  const [reloads, retry] = useReducer<number, void>(count => count + 1, 0);
  const fixtures = useLeagueFixtures(matches, league.id, reloads);
  const [match, openMatch] = useState<Match | null>(null);

  // The div has tabIndex -1, so code can focus it although the Tab key passes it by.
  const page = useRef<HTMLDivElement>(null);
  const showPicker = (isShown: boolean): void => {
    setPicking(isShown);
    // It opens and closes at the top of the page: whoever is further down is taken there.
    page.current?.focus({ preventScroll: true });
    // The focus call above is told not to scroll, so this line alone sets the position.
    window.scrollTo(0, 0);
  };

  const content = () => {
    switch (tab) {
      case 'today':
        return (
          <TodayMatches
            services={services}
            leagueIds={chosen.length ? chosen : myLeagues(user)}
            onOpen={openMatch}
            onChoose={() => showPicker(true)}
          />
        );
      case 'fixtures':
        return (
          <LeagueFixtures
            fixtures={fixtures}
            leagueId={league.id}
            withHistory={league.withHistory}
            onHistory={withHistory => select({ ...league, withHistory })}
            onRetry={retry}
            onOpen={openMatch}
          />
        );
      case 'table':
        return <StandingsTable matchesRepo={matches} leagueId={league.id} />;
      case 'scorers':
        return (
          <TopScorers matchesRepo={matches} leagueId={league.id} playerPhotos={playerPhotos} />
        );
    }
  };

  return (
    <div class={styles.page} ref={page} tabIndex={-1}>
      <header class={`page-head ${styles.head}`}>
        <h1>Fixtures</h1>
        {!isPicking && (
          <button type="button" class="link-btn" onClick={() => showPicker(true)}>
            {chosen.length ? 'Change my leagues' : 'Choose my leagues'}
          </button>
        )}
        <p>Matches, league tables and top scorers</p>
      </header>
      {isPicking && (
        <LeaguePicker
          user={{ leagues: chosen }}
          intro={PICKER_INTRO}
          onSave={(leagueIds, _, before) => {
            // The list the picker started from goes along with the new one. The picker closes
            // without waiting for the save, so a failure shows through the page's own error text
            // and not inside the picker.
            save(leagueIds, before.leagues);
            showPicker(false);
          }}
          onCancel={() => showPicker(false)}
        />
      )}
      {!isPicking && tab !== 'today' && (
        <LeagueChips
          value={league.id}
          onChange={id => select(selected(id))}
          only={chosen.length ? chosen : null}
        />
      )}
      {!isPicking && <Failure text={error} />}
      <RoomTabStrip<Tab> tabs={TABS} tab={tab} onPick={openTab} label="Fixtures" />
      <div role="tabpanel" aria-label={TABS.find(([id]) => id === tab)![1]}>
        {content()}
      </div>
      {match && <MatchSheet match={match} matchesRepo={matches} onClose={() => openMatch(null)} />}
    </div>
  );
}
