import { useMemo } from 'preact/hooks';
import { lazyPage } from '../../core/loading/lazyPage';
import { pageNow } from '../../core/page/pageClock';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import { splitTeamMatches } from '../../domain/clubs/clubs';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { standingsRowOf } from '../../domain/clubs/standingsRowOf';
import type { Match } from '../../domain/match/match';
import { Videos } from '../../football/Videos';
import { buildRecaps } from '../../providers/recap';
import { ClubAbout } from './ClubAbout';
import { ClubMatches } from './ClubMatches';
import { ClubNews } from './ClubNews';
import type { ClubServices } from './ClubPage';
import type { ClubTab } from './clubTabs';
import { ClubPostsTab } from './posts/ClubPostsTab';
import type { ClubData, OpenTeam } from './useClubData';

const SquadView = lazyPage(
  async () => (await import('../squad/SquadView')).SquadView,
  <Skeleton blocks={[52, 44, 244, 244]} label="Loading the squad" />,
);

const RECAPS = { days: 21, max: 12 };

interface Props
  extends Pick<ClubServices, 'matchesRepo' | 'social' | 'photoFlags' | 'playerPhotos'> {
  tab: ClubTab;
  team: OpenTeam;
  /** What people call the club. */
  title: string;
  color: string;
  club: TeamRecord;
  data: ClubData;
  name: string | null;
  canEditPhotos: boolean;
  onTab(tab: ClubTab): void;
  onOpen(match: Match): void;
}

function Squad({ title, color, club, data, matchesRepo, ...rest }: Props) {
  const { social, photoFlags, playerPhotos, name, canEditPhotos } = rest;
  if (!club.squad.length) return <Notice icon="👕" text="Squad not available yet." />;
  return (
    <SquadView
      squad={club.squad}
      club={{ id: club.id, name: title, crest: club.crest }}
      color={color}
      stats={data.stats ?? null}
      fpl={data.fpl}
      me={name}
      canEdit={canEditPhotos}
      {...{ matchesRepo, social, photoFlags, playerPhotos }}
    />
  );
}

function ClubVideos({ title, data }: Pick<Props, 'title' | 'data'>) {
  const { matches, leagueMatches, videos, art, isPartial } = data;
  const recaps = useMemo(
    () => buildRecaps(matches, videos, { ...RECAPS, now: pageNow(), allMatches: leagueMatches }),
    [matches, leagueMatches, videos],
  );
  if (!videos.length && isPartial) return <Skeleton blocks={[44, 190, 190]} />;
  return <Videos videos={videos} youtube={art?.links.youtube} name={title} recaps={recaps} />;
}

function MatchLists({ data, onOpen }: Pick<Props, 'data' | 'onOpen'>) {
  const { upcoming, results } = useMemo(
    () => splitTeamMatches(data.matches, pageNow()),
    [data.matches],
  );
  const { isPartial } = data;
  return <ClubMatches {...{ upcoming, results, isPartial, onOpen }} />;
}

export function ClubSections(props: Props) {
  const { tab, team, title, club, data, matchesRepo, onTab, onOpen } = props;
  const needsPieces = tab === 'posts' || tab === 'matches' || tab === 'videos';
  if (needsPieces && data.isGathering) return <Skeleton blocks={[228, 110, 110]} />;
  switch (tab) {
    case 'matches':
      return <MatchLists data={data} onOpen={onOpen} />;
    case 'squad':
      return <Squad {...props} />;
    case 'videos':
      return <ClubVideos title={title} data={data} />;
    case 'news':
      return <ClubNews matchesRepo={matchesRepo} team={team} name={title} />;
    case 'about':
      return (
        <ClubAbout
          club={club}
          leagueIds={club.leagueIds}
          art={data.art}
          stats={data.stats ?? null}
        />
      );
    default:
      return (
        <ClubPostsTab
          teamId={team.id}
          club={club}
          name={title}
          matches={data.matches}
          news={data.news}
          videos={data.videos}
          row={standingsRowOf(data.rows?.rows, team.id)}
          stats={data.stats}
          isPartial={data.isPartial}
          onOpen={onOpen}
          onTab={onTab}
        />
      );
  }
}
