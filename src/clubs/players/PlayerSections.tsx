import { lazyPage } from '../../core/loading/lazyPage';
import type { PageProps } from '../../core/pageProps';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import type { SquadPlayer } from '../../domain/clubs/squads';
import { fantasyTiles, scorerTiles } from '../squad/fantasyStats';
import { PhotoReport } from '../squad/PhotoReport';
import { PlayerNews } from '../squad/PlayerNews';
import { StatTiles } from '../squad/StatTiles';
import type { PlayerViewData } from './loadPlayerView';
import { Overview } from './Overview';
import { PlayerFans } from './PlayerFans';
import { PlayerVideos } from './PlayerVideos';
import type { PlayerTab } from './playerTabs';

const PlayerPhotoEditor = lazyPage(
  async () => (await import('../../photos/PlayerPhotoEditor')).PlayerPhotoEditor,
  <Skeleton blocks={[180]} />,
);

interface Props extends Pick<PageProps, 'services' | 'name'> {
  tab: PlayerTab;
  player: SquadPlayer;
  club: TeamRecord | null;
  season: Pick<PlayerViewData, 'fpl' | 'stats'>;
  isGathering: boolean;
  onPhotoChanged(): void;
}

function Season({ player, season: { fpl, stats } }: Pick<Props, 'player' | 'season'>) {
  if (fpl) {
    return (
      <>
        <h3>Premier League season</h3>
        <StatTiles tiles={fantasyTiles(fpl, player.position)} />
        {fpl.news && <p class="muted">{fpl.news}</p>}
      </>
    );
  }
  if (stats) {
    return (
      <>
        <StatTiles tiles={scorerTiles(stats)} />
        <p class="muted">From the league top-scorer tables.</p>
      </>
    );
  }
  return (
    <Notice text="📊 No season numbers yet. They appear for players in the league top-scorer tables." />
  );
}

/** The open section of a player's page. */
export function PlayerSections(props: Props) {
  const { tab, player, club, isGathering, services, name, onPhotoChanged } = props;
  switch (tab) {
    case 'season':
      return isGathering ? <Skeleton blocks={[76, 76]} /> : <Season {...props} />;
    case 'videos':
      return <PlayerVideos matches={services.matches} player={player} club={club} />;
    case 'news':
      return <PlayerNews matchesRepo={services.matches} player={player} club={club} />;
    case 'fans':
      return <PlayerFans social={services.social} me={name} player={player} />;
    case 'photo':
      return (
        <PlayerPhotoEditor
          player={player}
          playerPhotos={services.playerPhotos}
          me={name}
          onDone={onPhotoChanged}
        />
      );
    default:
      return (
        <>
          <Overview player={player} />
          {/* Not before it is known which picture everybody sees. */}
          {!isGathering && (
            <PhotoReport
              photoFlags={services.photoFlags}
              me={name}
              player={player}
              club={club?.name}
            />
          )}
        </>
      );
  }
}
