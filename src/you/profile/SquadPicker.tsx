import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { Favourite } from '../../domain/people/profile';
import type { ClubChoice } from './clubsOfLeague';
import styles from './FavouritesPicker.module.css';
import { Tile, WaitingTiles } from './Tile';
import tiles from './Tile.module.css';

interface Props {
  matches: Pick<Services['matches'], 'fetchTeam'>;
  club: ClubChoice;
  chosen: readonly Favourite[];
  onToggle(player: Favourite): void;
  onBack(): void;
}

/** Chooses players of one club. */
export function SquadPicker({ matches, club, chosen, onToggle, onBack }: Props) {
  const { value, isLoading, isPartial } = useLoaded(
    () => matches.fetchTeam(club.id),
    [matches, club.id],
  );
  const isOnItsWay = isLoading || isPartial;
  const squad = value?.squad.filter(({ id, name }) => id && name) ?? [];
  return (
    <>
      <p class={styles.club}>
        <button type="button" class="link-btn" onClick={onBack}>
          ‹ Clubs
        </button>
        <b>{club.name}</b>
      </p>
      {isOnItsWay && <WaitingTiles label="Loading squad…" />}
      {!isOnItsWay && !squad.length && <p class="muted">No squad data for this club yet.</p>}
      <div class={tiles.tiles}>
        {squad.map(({ id, name, photo }) => (
          <Tile
            key={id}
            name={name}
            isChosen={chosen.some(player => player.id === String(id))}
            onTap={() =>
              onToggle({
                id: String(id),
                name,
                club: club.name,
                crest: club.crest,
                photo: photo ?? undefined,
              })
            }
          >
            <PlayerPhoto src={photo} name={name} size={40} />
          </Tile>
        ))}
      </div>
    </>
  );
}
