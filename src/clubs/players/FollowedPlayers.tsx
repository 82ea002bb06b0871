import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { PageProps } from '../../core/pageProps';
import type { FollowedPlayer } from '../../core/stores/socialStore';
import { Failure } from '../../core/ui/Failure';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { PageLink } from '../../core/ui/PageLink';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { SearchField } from '../../core/ui/SearchField';
import { Skeleton } from '../../core/ui/Skeleton';
import { useRest } from '../../core/ui/useRest';
import { useVisitState } from '../../core/ui/useVisitState';
import { foldAccents } from '../../domain/clubs/names/text';
import { NIGHT } from '../../football/clubColor';
import { useClubColor } from '../../football/useClubColors';
import { useFollowedPhotos } from '../../football/useFollowedPhotos';
import { announcePlayersChanged } from './announcePlayers';
import { type PlacedFollow, withCurrentClubs } from './currentClubs';
import styles from './FollowedPlayers.module.css';
import { playerRoute } from './playerRoute';

const FAILED = 'Something went wrong. Try again.';
const NOBODY: readonly PlacedFollow[] = [];

/** Whether every word that was typed is in the player's or the club's name. */
const isFound = ({ name, club }: FollowedPlayer, query: string): boolean => {
  const text = foldAccents(`${name} ${club}`);
  return foldAccents(query)
    .split(/\s+/)
    .every(word => text.includes(word));
};

interface RowProps {
  follow: PlacedFollow;
  photo: string | null;
  onUnfollow(): Promise<void>;
}

function Row({ follow: { id, name, club, clubId, team }, photo, onUnfollow }: RowProps) {
  const [isBusy, setBusy] = useState(false);
  const color = useClubColor(team);
  const words = (
    <>
      <span aria-hidden="true">
        <PlayerPhoto src={photo} name={name} size={44} />
      </span>
      <span>
        <b>{name}</b>
        {club && <small>{club}</small>}
      </span>
    </>
  );
  return (
    <li style={{ '--club': team ? color : NIGHT }}>
      {clubId ? (
        <PageLink to={playerRoute(clubId, id)} class={styles.player}>
          {words}
        </PageLink>
      ) : (
        <div class={styles.player}>{words}</div>
      )}
      <button
        type="button"
        class="btn small"
        aria-label={`Unfollow ${name}`}
        disabled={isBusy}
        onClick={async () => {
          setBusy(true);
          await onUnfollow();
          setBusy(false);
        }}
      >
        ✕ Unfollow
      </button>
    </li>
  );
}

/** The players that somebody follows, the newest follow first. */
export default function FollowedPlayers({ services, name }: Pick<PageProps, 'services' | 'name'>) {
  const { social } = services;
  const read = useLoaded(() => social.fetchFollowedPlayers(name), [social, name]);
  const [gone, setGone] = useState<ReadonlySet<string>>(new Set());
  const [hasFailed, setFailed] = useState(false);
  const [query, search] = useVisitState('search', '');
  const current = useLoaded(read.value && (() => withCurrentClubs(services, read.value!)), [
    services,
    read.value,
  ]);
  const known: readonly PlacedFollow[] | undefined = current.value ?? read.value;
  const photoOf = useFollowedPhotos(services, known ?? NOBODY);
  const follows = known?.filter(({ id }) => !gone.has(id));
  const shown = follows?.filter(follow => isFound(follow, query));
  const rows = useRest<HTMLUListElement>(shown?.length ?? 0);

  const unfollow = async ({ id }: FollowedPlayer): Promise<void> => {
    try {
      await social.unfollowPlayer(name, id);
      setGone(ids => new Set(ids).add(id));
    } catch {
      setFailed(true);
    }
    announcePlayersChanged();
  };

  const list = () => {
    if (!follows || !shown) {
      return read.isLoading ? (
        <Skeleton blocks={[66, 66, 66]} label="Loading your players" />
      ) : (
        <LoadFailed text={FAILED} onRetry={read.reload} />
      );
    }
    if (!follows.length) {
      return (
        <Notice
          icon="⭐"
          text="You don't follow anyone yet. Open a club, tap a player and press Follow ⭐."
        />
      );
    }
    if (!shown.length) return <Notice icon="🔍" text={`No match for "${query}".`} />;
    return (
      <ul ref={rows} class={styles.list} aria-label="Followed players">
        {shown.map(follow => (
          <Row
            key={follow.id}
            follow={follow}
            photo={photoOf(follow)}
            onUnfollow={() => unfollow(follow)}
          />
        ))}
      </ul>
    );
  };

  return (
    <>
      <header class="page-head">
        <h1>⭐ My players</h1>
        <p>Players you follow. Find one by name or club.</p>
      </header>
      <SearchField
        class={styles.search}
        label="Search followed players"
        placeholder="🔍 Search players or clubs"
        value={query}
        onType={search}
      />
      <Failure text={hasFailed ? FAILED : ''} />
      {list()}
    </>
  );
}
