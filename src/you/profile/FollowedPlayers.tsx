import type { Services } from '../../core/services';
import type { FollowedPlayer } from '../../core/stores/socialStore';
import { PageLink } from '../../core/ui/PageLink';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { useFollowedPhotos } from '../../football/useFollowedPhotos';
import styles from './FollowedPlayers.module.css';

interface Props {
  services: Pick<Services, 'matches' | 'playerPhotos'>;
  followed: readonly FollowedPlayer[];
}

/** The footballers that somebody follows; each links to their club. */
export function FollowedPlayers({ services, followed }: Props) {
  const photoOf = useFollowedPhotos(services, followed);
  if (!followed.length) return null;
  return (
    <section class={`card ${styles.followed}`}>
      <h2>⭐ Players followed ({followed.length})</h2>
      <ul>
        {followed.map(follow => {
          const { id, name, club, clubId } = follow;
          const words = (
            <>
              <span aria-hidden="true">
                <PlayerPhoto src={photoOf(follow)} name={name} size={36} />
              </span>
              <span>
                {name}
                {club && <small> · {club}</small>}
              </span>
            </>
          );
          return (
            <li key={id}>
              {clubId ? (
                <PageLink to={`clubs/${encodeURIComponent(clubId)}`} class={styles.player}>
                  {words}
                </PageLink>
              ) : (
                <span class={styles.player}>{words}</span>
              )}
            </li>
          );
        })}
      </ul>
    </section>
  );
}
