import type { Services } from '../../core/services';
import { useLoaded } from '../../core/useLoaded';
import type { LiveFeedState } from '../../domain/footballRecords';
import { ACTIVE_LEAGUES } from '../../domain/leagues';
import list from '../ui/HealthCard.module.css';
import { HealthHead } from '../ui/HealthHead';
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

/** League id -> how its live feed does, where anybody has looked. */
const readFeeds = async ({ fetchLiveFeed }: Reads): Promise<Record<string, LiveFeedState>> => {
  const feeds = await Promise.all(LEAGUE_IDS.map(async id => [id, await fetchLiveFeed(id)]));
  return Object.fromEntries(feeds.filter(([, feed]) => feed));
};

/** What the outside sources still give, what is downloaded, and how fresh each league is. */
export default function ApiHealth({ services: { matches } }: { services: { matches: Reads } }) {
  const opening = useOpening();
  // Each record has its own card, and no card waits for another's.
  const { value: usage } = useLoaded(matches.fetchApiUsage, [opening]);
  const { value: probe } = useLoaded(matches.fetchEgyptProbe, [opening]);
  const { value: identity } = useLoaded(matches.fetchIdentityReport, [opening]);
  const { value: espn } = useLoaded(matches.fetchEspnSelf, [opening]);
  const { value: run } = useLoaded(matches.fetchTickRun, [opening]);
  const { value: alerts } = useLoaded(matches.fetchPushLog, [opening]);
  const { value: days } = useLoaded(matches.fetchServerDl, [opening]);
  const { fetchFreshness } = matches;
  const { value: freshness } = useLoaded(fetchFreshness && (() => fetchFreshness(LEAGUE_IDS)), [
    opening,
  ]);
  const { value: feeds } = useLoaded(() => readFeeds(matches), [opening]);
  return (
    <>
      <HealthHead
        title="API health"
        text="What is left of each limited API, and which leagues the live feed covers."
      />
      <div class={list.cards}>
        <EgyptLeagueCard probe={probe} />
        <ScorebatCard />
        <IdentityReportCard report={identity} />
        <EspnServerCard check={espn} />
        <LiveUpdaterCard run={run} alerts={alerts} />
        <DeviceDownloadsCard />
        {days && <ServerDownloadsCard days={days} />}
        <ApiQuotaCards usage={usage} />
        {freshness && <DataFreshnessCard reading={freshness} />}
        <LeagueCoverageCard feeds={feeds} />
      </div>
    </>
  );
}
