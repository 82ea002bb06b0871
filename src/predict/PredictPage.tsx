import { useEffect, useReducer, useRef, useState } from 'preact/hooks';
import { LeaguePicker, type LeaguePickerProps } from '../clubs/LeaguePicker';
import { type FixturesState, useMyFixtures } from '../clubs/useMyFixtures';
import type { PageProps } from '../core/pageProps';
import { FloatFailure } from '../core/ui/FloatFailure';
import { LoadFailed } from '../core/ui/LoadFailed';
import { Notice } from '../core/ui/Notice';
import { Waiting } from '../core/ui/Waiting';
import { counted } from '../domain/base/counted';
import { myLeagues } from '../domain/match/leagues';
import { LeagueChips, Tabs } from './matches/Filters';
import { MatchSections } from './matches/MatchSections';
import { MissedMatchesBanner } from './matches/MissedMatchesBanner';
import type { Tab } from './matches/matchLists';
import { SummaryCard } from './matches/SummaryCard';
import { useAlertLink } from './matches/useAlertLink';
import { useMatchLists } from './matches/useMatchLists';
import { useSettling } from './matches/useSettling';
import './PredictPage.css';
import { useFavouriteLeagues } from './useFavouriteLeagues';
import { usePicks } from './usePicks';

const TEXTS = {
  notSaved: 'Could not save your pick. Check your connection.',
  notLocked: 'Could not lock your prediction. Check your connection.',
};

const NOTHING: Readonly<Record<Tab, string>> = {
  all: 'No matches to predict right now.',
  unpredicted: 'You have predicted every open match. 🎯',
  history: 'No finished matches yet.',
};

interface StateProps {
  fixtures: FixturesState;
  tab: Tab;
  isEmpty: boolean;
  onRetry(): void;
}

/** What is shown in place of the matches. */
function ListState({ fixtures: { status, ts }, tab, isEmpty, onRetry }: StateProps) {
  if (status === 'loading') {
    return <Waiting blocks={[24, 226, 24, 290]} label="Loading matches" />;
  }
  if (status === 'error') {
    return <LoadFailed text="Could not load matches" onRetry={onRetry} />;
  }
  if (ts === null) {
    return (
      <Notice
        icon="📅"
        title="No matches yet"
        text="The data job has not filled your leagues yet."
      />
    );
  }
  return isEmpty ? <Notice icon="🎯" text={NOTHING[tab]} /> : null;
}

/** The person's matches, day by day, each a card to pick and lock. */
export default function PredictPage({ user, name, services, canEditPhotos }: PageProps) {
  const leagues = myLeagues(user);
  const [isEditing, setEditing] = useState(false);
  const isPicking = isEditing || !leagues.length;
  const [reloads, retry] = useReducer<number, void>(count => count + 1, 0);
  const fixtures = useMyFixtures(services.matches, leagues, reloads);
  const picks = usePicks(services.repo, name, user, TEXTS);
  const { player, error } = picks;
  const lists = useMatchLists(fixtures.matches, player);
  useSettling(services.matches, fixtures, leagues, picks);
  const pointOut = useAlertLink(fixtures);

  const page = useRef<HTMLDivElement>(null);
  const [isFirstTime, setFirstTime] = useState(!leagues.length);
  const suggested = useFavouriteLeagues(services, name, isFirstTime);
  const { firstOpen } = lists;
  // Somebody who has just chosen their first leagues came for a first pick.
  useEffect(() => {
    if (!isFirstTime || !leagues.length || !firstOpen) return;
    setFirstTime(false);
    page.current?.focus({ preventScroll: true });
    pointOut(firstOpen.id);
  }, [leagues.length, firstOpen]);
  const closePicker = (): void => {
    setEditing(false);
    // The list begins at its top, and so does the keyboard.
    page.current?.focus();
    window.scrollTo(0, 0);
  };
  const saveLeagues: LeaguePickerProps['onSave'] = async (chosen, myTeams, before) => {
    await services.repo.changeUser(name, { leagues: chosen, myTeams }, { ...before });
    lists.setLeague(undefined);
    if (isEditing) closePicker();
  };

  return (
    <div class="predict" ref={page} tabIndex={-1}>
      <header class="page-head">
        <h1>Predict</h1>
        <p>Pick a result, then lock it before kick-off</p>
        {!isPicking && (
          <button type="button" class="link-btn" onClick={() => setEditing(true)}>
            Change my leagues
          </button>
        )}
      </header>
      <SummaryCard player={player} />
      {isPicking ? (
        <LeaguePicker
          user={user}
          matchesRepo={services.matches}
          suggested={suggested}
          onSave={saveLeagues}
          onCancel={leagues.length ? closePicker : undefined}
        />
      ) : (
        <>
          <Tabs tab={lists.tab} counts={lists.counts} onTab={lists.setTab} />
          <LeagueChips leagues={leagues} only={lists.league} onOnly={lists.setLeague} />
          {fixtures.status === 'ready' && (
            <MissedMatchesBanner matches={lists.own} player={player} now={lists.at} />
          )}
        </>
      )}
      <FloatFailure text={error} />
      {(!isPicking || fixtures.status === 'error') && (
        <ListState
          fixtures={fixtures}
          tab={lists.tab}
          isEmpty={!lists.sections.length}
          onRetry={retry}
        />
      )}
      {!isPicking && (
        <MatchSections
          services={services}
          sections={lists.sections}
          picks={picks}
          now={lists.now}
          photoEditor={canEditPhotos && name}
        />
      )}
      {!isPicking && lists.later > 0 && (
        <button type="button" class="btn wide" onClick={lists.showLater}>
          {`Show ${counted(lists.later, 'later match', 'later matches')}`}
        </button>
      )}
    </div>
  );
}
