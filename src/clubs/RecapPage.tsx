/*
 * Lists recent matches that have videos, filtered by language and league, and plays a chosen video
 * in a modal. Two sources meet in useRecaps: the fixtures of the person's leagues and the video
 * feed, joined into rows. The language filter runs first and the league filter on what it leaves;
 * the list, the league chips and the alternatives in the modal all come from these rows. Either
 * source can fail on its own, and each has its own message and its own way to try again.
 */
import { useMemo, useReducer, useState } from 'preact/hooks';
import { useClock } from '../core/page/useNow';
import type { PageProps } from '../core/pageProps';
import { Chips } from '../core/ui/Chips';
import { LoadFailed } from '../core/ui/LoadFailed';
import { Notice } from '../core/ui/Notice';
import { useVisitState } from '../core/ui/useVisitState';
import { ACTIVE_LEAGUES, leagueById, myFixtureLeagues, myLeagues } from '../domain/match/leagues';
import { timeAgo } from '../domain/match/matchTimes';
import type { UserRecord } from '../domain/people/user';
import { VideoModal } from '../football/VideoModal';
import { alternativesTo } from '../football/video/alternativesTo';
import { LangPick } from '../football/video/LangPick';
import { browserVideoLang, useVideoLang } from '../football/video/videoLang';
import type { MatchVideo } from '../providers/matchVideos';
import {
  filterRecapsByLanguage,
  filterRecapsByLeague,
  type RecapRow,
  recapLeagueCounts,
} from '../providers/recap';
import styles from './RecapPage.module.css';
import { FetchVideos } from './recap/FetchVideos';
import { RecapList } from './recap/RecapList';
import { RecapSkeleton } from './recap/RecapSkeleton';
import { type Feed, useFeed } from './recap/useFeed';
import { useRecaps } from './recap/useRecaps';
import { useMyFixtures } from './useMyFixtures';

/**
 * For people without any leagues. A league without a weight counts as 1 and so falls out; of the
 * rest, the first six are taken.
 */
const STARTING_LEAGUES = ACTIVE_LEAGUES.filter(({ weight }) => (weight ?? 1) >= 2)
  .slice(0, 6)
  .map(({ id }) => id);

const leaguesOf = (user: UserRecord): number[] => {
  // The two lists may overlap; the Set keeps each league once, fixture leagues first.
  const own = new Set([...myFixtureLeagues(user), ...myLeagues(user)]);
  return own.size ? [...own] : STARTING_LEAGUES;
};

/** How many lines of chips the finished list will have above it, as far as that can be told. */
const linesOfChips = (leagueIds: readonly number[], items: Feed['items']): number => {
  // Videos without a language don't count as one.
  const languages = new Set(items?.map(({ lang }) => lang).filter(Boolean));
  // One line for leagues and one for languages, so 0 to 2. Three leagues with videos in two
  // languages give 2; one league and one language give 0. Before the feed has items, the language
  // line is assumed.
  return Number(leagueIds.length > 1) + Number(!items || languages.size > 1);
};

/**
 * The order decides: a running check hides the news, and the news hides the time of the last run.
 */
const statusText = ({ isChecking, hasNews, run }: Feed, now: number): string => {
  if (isChecking) return 'Checking for new videos…';
  if (hasNews) return '✓ New videos just arrived';
  if (!run) return 'Updates by itself';
  const rhythm = run.hot ? 'match time, checking often' : 'updates by itself';
  return `Channels checked ${timeAgo(run.ts, now)} · ${rhythm}`;
};

interface LeaguePickProps {
  rows: RecapRow[];
  league: number;
  onPick(league: number): void;
}

function LeaguePick({ rows, league, onPick }: LeaguePickProps) {
  const counts = recapLeagueCounts(rows);
  // With fewer than two leagues there is nothing to choose between.
  if (counts.length < 2) return null;
  // Each label ends with its number of recaps, such as "La Liga 3". The counts come from rows
  // already filtered by language.
  const leagues = counts.map(
    ({ id, count }) => [id, `${leagueById(id)?.name ?? 'League'} ${count}`] as const,
  );
  return (
    <Chips
      label="League"
      options={[[0, 'All leagues'], ...leagues]}
      value={league}
      onChoose={onPick}
    />
  );
}

/** The last few days' matches of the person's leagues, to be watched again. */
export default function RecapPage({ user, services, isAdmin = false }: PageProps) {
  const now = useClock();
  const feed = useFeed(services.matches);
  // Keeps the same array while the user object is the same; otherwise useMyFixtures would get a
  // new one at every render, and the clock causes renders too.
  const leagueIds = useMemo(() => leaguesOf(user), [user]);
  const [reloads, retry] = useReducer<number, void>(count => count + 1, 0);
  const fixtures = useMyFixtures(services.matches, leagueIds, reloads);
  const { rows, isBuilding, isLoading } = useRecaps(fixtures, feed.items, now);
  const [lang, chooseLang] = useVideoLang();
  // 0 stands for all leagues, as in the first chip.
  const [wantedLeague, setLeague] = useVisitState('league', 0);
  const [playing, setPlaying] = useState<MatchVideo | null>(null);

  const inLanguage = filterRecapsByLanguage(rows, lang);
  // A league without recaps in the chosen language falls back to all, so its vanished chip can't
  // leave the list empty. The wish itself is kept: pick the old language again and the league is
  // back.
  const league = inLanguage.some(({ match }) => match.leagueId === wantedLeague) ? wantedLeague : 0;
  const shown = filterRecapsByLeague(inLanguage, league);
  // Looked up by key at each render, so the modal offers the other videos of the same match from
  // the current rows.
  const playingRow = shown.find(({ videos }) => videos.some(({ key }) => key === playing?.key));
  const showAll = (): void => {
    setLeague(0);
    chooseLang('');
  };

  // The order of the checks matters. Rows that can be shown come first, so a failed check for
  // videos doesn't take away a list that is already there.
  const content = () => {
    if (shown.length) {
      return (
        <RecapList
          // Another choice is another list: its cards may be elsewhere.
          key={`${league} ${lang}`}
          rows={shown}
          now={now}
          pref={lang || browserVideoLang()}
          onPlay={setPlaying}
        />
      );
    }
    // The message for this failure, with its retry, is drawn above this content.
    if (fixtures.status === 'error') return null;
    // Comes before the loading check, so a failed feed with no rows offers a retry and not a
    // skeleton.
    if (feed.hasFailed && !rows.length) {
      return (
        <LoadFailed text="Could not load the videos.">
          <button type="button" class="btn primary" onClick={feed.check}>
            Try again
          </button>
        </LoadFailed>
      );
    }
    if (isLoading) return <RecapSkeleton />;
    // Recaps exist, but the filters leave none, so the way out is to clear both filters.
    if (rows.length) {
      return (
        <Notice icon="🎬" title="Nothing for this choice" text="Try another league or language.">
          <button type="button" class="btn" onClick={showAll}>
            Show everything
          </button>
        </Notice>
      );
    }
    return (
      <Notice
        icon="🎬"
        title="No recaps yet"
        text="Channels usually post a recap one to three hours after the final whistle. This page updates by itself when one arrives."
      >
        <a class="btn" href="#/fixtures">
          Choose your leagues
        </a>
      </Notice>
    );
  };

  return (
    <div class={styles.page}>
      <header class={`page-head ${styles.head}`}>
        <h1>🎬 Match recaps</h1>
        <button
          type="button"
          class="link-btn"
          aria-label="Check now for new videos"
          disabled={feed.isChecking}
          onClick={feed.check}
        >
          ↻ Check now
        </button>
        <p>Highlights and goal clips from the last 7 days, for the leagues you follow.</p>
      </header>
      <p
        role="status"
        class={styles.status}
        data-state={feed.isChecking ? 'busy' : feed.run ? 'lit' : undefined}
      >
        {statusText(feed, now)}
      </p>
      {isAdmin && <FetchVideos onFetched={feed.check} />}
      <div
        class={styles.filters}
        data-waiting={(isBuilding && !feed.hasFailed) || undefined}
        style={{ '--lines': linesOfChips(leagueIds, feed.items) }}
      >
        <LeaguePick rows={inLanguage} league={league} onPick={setLeague} />
        <LangPick vids={rows.flatMap(row => row.videos)} lang={lang} onChange={chooseLang} />
      </div>
      {fixtures.status === 'error' && (
        <LoadFailed text="Could not load the matches. Try again in a moment." onRetry={retry} />
      )}
      {content()}
      <details class={styles.how}>
        <summary>How recaps work</summary>
        <p>
          A video is attached to a match when its title names both clubs (goal clips: one club on
          match day). The same match can have several videos, in different languages. Channels often
          post a recap hours after the final whistle: this page picks it up by itself.
        </p>
      </details>
      <VideoModal
        video={playing}
        onClose={() => setPlaying(null)}
        alts={alternativesTo(playing, playingRow?.videos ?? [])}
        onPick={setPlaying}
      />
    </div>
  );
}
