import { FoilLayers } from '../../card/effects/FoilLayers';
import { fitWords } from '../../card/parts/teamName';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { LoadFailed } from '../../core/ui/LoadFailed';
import { Notice } from '../../core/ui/Notice';
import { Skeleton } from '../../core/ui/Skeleton';
import type { TeamRef } from '../../domain/match/match';
import { shortName } from '../../domain/match/shortName';
import { useClubColor } from '../../football/useClubColors';
import styles from './ClubGrid.module.css';

interface Props {
  matchesRepo: Pick<Services['matches'], 'fetchStandings'>;
  leagueId: number;
  onOpen(team: TeamRef): void;
}

function Tile({ team, onOpen }: { team: TeamRef; onOpen(team: TeamRef): void }) {
  const color = useClubColor(team);
  const name = shortName(team.name, team.short);
  return (
    <button
      type="button"
      class={`card ${styles.tile}`}
      style={{ '--club': color }}
      onClick={() => onOpen(team)}
    >
      <FoilLayers />
      <ClubBadge src={team.crest} id={team.id} name={name} mute size={48} />
      <span style={fitWords(name)}>{name}</span>
    </button>
  );
}

/** The clubs of one league. */
export function ClubGrid(props: Props) {
  return (
    <div class={styles.clubs}>
      <Tiles {...props} />
    </div>
  );
}

function Tiles({ matchesRepo, leagueId, onOpen }: Props) {
  const { value, isLoading, reload } = useLoaded(
    () => matchesRepo.fetchStandings(leagueId),
    [matchesRepo, leagueId],
  );
  if (!value && !isLoading) {
    return <LoadFailed text="Could not load the clubs." onRetry={reload} />;
  }
  if (!value) {
    return (
      <div class={styles.waiting}>
        <Skeleton blocks={Array(12).fill(116)} label="Loading the clubs" />
      </div>
    );
  }
  const teams = value.rows
    .map(row => row.team)
    // "AFC Bournemouth" is called Bournemouth here.
    .sort((a, b) => shortName(a.name, a.short).localeCompare(shortName(b.name, b.short)));
  if (!teams.length) return <Notice icon="🏟️" text="No clubs for this league yet." />;
  return (
    <ul class={styles.grid}>
      {teams.map(team => (
        <li key={team.id}>
          <Tile team={team} onOpen={onOpen} />
        </li>
      ))}
    </ul>
  );
}
