import { useEffect } from 'preact/hooks';
import type { PageProps } from '../../core/pageProps';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import { goBack, useVisitState } from '../../core/ui/useVisitState';
import { positionGroup } from '../../domain/clubs/squads';
import { clubColorVars, NIGHT } from '../../football/clubColor';
import { useClubColor } from '../../football/useClubColors';
import { NightHead } from '../NightHead';
import { SectionTabs } from '../SectionTabs';
import { FollowPlayerButton } from './FollowPlayerButton';
import { PlayerHero } from './PlayerHero';
import styles from './PlayerPage.module.css';
import { PlayerSections } from './PlayerSections';
import { playerRoute } from './playerRoute';
import { PHOTO_TAB, PLAYER_TABS, type PlayerTab } from './playerTabs';
import { usePlayerView } from './usePlayerView';

interface Props extends PageProps {
  clubId: string;
  playerId: string;
}

function Player({ clubId, playerId, ...page }: Props) {
  const { services, name, canEditPhotos } = page;
  const view = usePlayerView(services, clubId, playerId);
  const [kept, openTab] = useVisitState<PlayerTab>('playerTab', 'overview');
  const isReady = view.status === 'ready';
  const canonical = isReady ? view.canonical : undefined;
  const color = useClubColor(isReady ? view.club : null);

  // A link through the national side changes to the club's address; what the visit remembers stays with it.
  useEffect(() => {
    if (!canonical || canonical === clubId) return;
    history.replaceState(history.state, '', `#/${playerRoute(canonical, playerId)}`);
  }, [canonical]);

  const back = (
    <button type="button" class={`btn ${styles.back}`} onClick={() => goBack('clubs')}>
      ← Back
    </button>
  );

  if (view.status === 'loading') {
    return (
      <div style={clubColorVars(NIGHT)}>
        <NightHead>
          {back}
          <h1 class="visually-hidden">Player</h1>
          <div class={styles.waiting}>
            <Skeleton blocks={[52, 30]} label="Loading the player" />
          </div>
        </NightHead>
      </div>
    );
  }
  if (!isReady) {
    return (
      <>
        <h1 class="visually-hidden">Player</h1>
        {view.status === 'error' ? (
          <LoadFailed text="Could not load this player." onRetry={view.reload}>
            {back}
          </LoadFailed>
        ) : (
          <Notice text="We could not find this player.">{back}</Notice>
        )}
      </>
    );
  }

  const { player, club, national, face, fpl, stats, isGathering, reload } = view;
  const tabs = canEditPhotos ? [...PLAYER_TABS, PHOTO_TAB] : PLAYER_TABS;
  // The tab that the visit remembers may be one for photo editors.
  const [tab, title] = tabs.find(([id]) => id === kept) ?? PLAYER_TABS[0];
  return (
    <article
      class={styles.player}
      style={clubColorVars(color)}
      data-position={positionGroup(player.position)}
      aria-label={player.name}
    >
      <PlayerHero player={player} face={face} club={club} national={national} back={back}>
        <FollowPlayerButton
          social={services.social}
          me={name}
          player={{ ...player, photo: face }}
          club={club}
        />
      </PlayerHero>
      <SectionTabs<PlayerTab> tabs={tabs} tab={tab} onPick={openTab} label="Player sections" />
      <div role="tabpanel" class={styles.section} aria-label={title}>
        <PlayerSections
          {...{ tab, player, club, isGathering, services, name }}
          season={{ fpl, stats }}
          onPhotoChanged={reload}
        />
      </div>
    </article>
  );
}

/** One player of one club: `players/<club>/<player>`. */
export default function PlayerPage(props: PageProps) {
  const [clubId = '', playerId = ''] = (props.arg ?? '').split('/');
  return <Player key={`${clubId}/${playerId}`} {...props} clubId={clubId} playerId={playerId} />;
}
