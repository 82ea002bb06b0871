import { useEffect, useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import type { LiveFeedState } from '../../domain/clubs/footballRecords';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import list from '../ui/HealthCard.module.css';
import { HealthHead } from '../ui/HealthHead';
import { KeepsPlace } from '../ui/KeepsPlace';
import { useOpening } from '../ui/useOpening';
import { ApiQuotaCards } from './ApiQuotaCards';
import { DeviceDownloadsCard, ServerDownloadsCard } from './DownloadCards';
import { EgyptLeagueCard } from './EgyptLeagueCard';
import { EspnServerCard } from './EspnServerCard';
import { IdentityReportCard } from './IdentityReportCard';
import { DataFreshnessCard, LeagueCoverageCard } from './LeagueCards';
import { LiveUpdaterCard } from './LiveUpdaterCard';
import { ScorebatCard } from './ScorebatCard';

type Matches = Services['matches'];
type Reads = Pick<
  Matches,
  | 'fetchApiUsage'
  | 'fetchEgyptProbe'
  | 'fetchIdentityReport'
  | 'fetchEspnSelf'
  | 'fetchTickRun'
  | 'fetchPushLog'
  | 'fetchLiveFeed'
> &
  Partial<Pick<Matches, 'fetchServerDl' | 'fetchFreshness'>>;

const LEAGUE_IDS = ACTIVE_LEAGUES.map(({ id }) => id);

/** League id -> the state of its live feed, if it was ever checked. */
const readFeeds = async ({ fetchLiveFeed }: Reads): Promise<Record<string, LiveFeedState>> => {
  const feeds = await Promise.all(LEAGUE_IDS.map(async id => [id, await fetchLiveFeed(id)]));
  return Object.fromEntries(feeds.filter(([, feed]) => feed));
};

/** A card whose record takes longer than this is shown first and filled later. */
const PATIENCE_MS = 1500;

/** Cards that grow one after another would push those below them down, so they appear together. */
const useTogether = (areRead: boolean): boolean => {
  const [isShown, show] = useState(false);
  useEffect(() => {
    if (areRead) show(true);
  }, [areRead]);
  useEffect(() => {
    const patience = setTimeout(show, PATIENCE_MS, true);
    return () => clearTimeout(patience);
  }, []);
  return isShown;
};

/** How much the outside sources still allow, what is downloaded, and how fresh each league's data is. */
export default function ApiHealth({ services: { matches } }: { services: { matches: Reads } }) {
  const opening = useOpening();
  // Each record has its own card, so that one that can't be read doesn't take the others with it.
  const usage = useLoaded(matches.fetchApiUsage, [opening]);
  const probe = useLoaded(matches.fetchEgyptProbe, [opening]);
  const identity = useLoaded(matches.fetchIdentityReport, [opening]);
  const espn = useLoaded(matches.fetchEspnSelf, [opening]);
  const run = useLoaded(matches.fetchTickRun, [opening]);
  const alerts = useLoaded(matches.fetchPushLog, [opening]);
  const days = useLoaded(matches.fetchServerDl, [opening]);
  const { fetchFreshness } = matches;
  const freshness = useLoaded(fetchFreshness && (() => fetchFreshness(LEAGUE_IDS)), [opening]);
  const feeds = useLoaded(() => readFeeds(matches), [opening]);
  const readings = [usage, probe, identity, espn, run, alerts, days, freshness, feeds];
  const isShown = useTogether(readings.every(({ isLoading }) => !isLoading));
  return (
    <>
      <HealthHead
        title="API health"
        text="What is left of each limited API, and which leagues the live feed covers."
      />
      <KeepsPlace isReading={!isShown}>
        <div class={list.cards}>
          <EgyptLeagueCard probe={probe.value} />
          <ScorebatCard />
          <IdentityReportCard report={identity.value} />
          <EspnServerCard check={espn.value} />
          <LiveUpdaterCard run={run.value} alerts={alerts.value} />
          <DeviceDownloadsCard />
          {days.value && <ServerDownloadsCard days={days.value} />}
          <ApiQuotaCards usage={usage.value} />
          {freshness.value && <DataFreshnessCard reading={freshness.value} />}
          <LeagueCoverageCard feeds={feeds.value} />
        </div>
      </KeepsPlace>
    </>
  );
}
