import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { titleMentionsPlayerOfTeam } from '../../domain/clubs/names/titles';
import type { SquadPlayer } from '../../domain/clubs/squads';
import { Videos } from '../../football/Videos';
import type { ListedVideo } from '../../football/video/VideoCard';
import { mergeVideos } from '../../providers/youtube';

type VideoReads = Pick<Services['matches'], 'fetchVideos'> &
  Partial<Pick<Services['matches'], 'fetchSourceFeeds'>>;

interface Props {
  matches: VideoReads;
  player: SquadPlayer;
  club: TeamRecord | null;
}

/** What the club's channel and the others posted about a player. It fails when no channel can be read. */
const readVideos = async ({ matches, player, club }: Props): Promise<ListedVideo[]> => {
  const sources = await Promise.allSettled<{ items: readonly ListedVideo[] } | null | undefined>([
    ...(club ? [matches.fetchVideos(club.id)] : []),
    ...(matches.fetchSourceFeeds ? [matches.fetchSourceFeeds()] : []),
  ]);
  const read = sources.flatMap(source => (source.status === 'fulfilled' ? [source.value] : []));
  if (sources.length && !read.length) throw new Error('No channel could be read');
  return mergeVideos(...read.map(source => source?.items ?? [])).filter(({ title }) =>
    titleMentionsPlayerOfTeam(title, player, club),
  );
};

export function PlayerVideos(props: Props) {
  const { matches, player, club } = props;
  const { value, isLoading, isPartial, reload } = useLoaded(
    () => readVideos(props),
    [matches, player.id, club?.id],
  );
  if (value ? isPartial && !value.length : !isLoading) {
    return <LoadFailed text="Could not load the videos." onRetry={reload} />;
  }
  if (!value) return <Skeleton blocks={[44, 190, 190]} label="Loading the videos" />;
  if (!value.length) {
    return (
      <Notice
        text={`🎬 No recent video names ${player.name} yet. Goals and highlights appear here when a channel posts one with his name in the title.`}
      />
    );
  }
  return <Videos videos={value} name={player.name} />;
}
