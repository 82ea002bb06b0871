import type { Services } from '../core/services';
import { ClubBadge } from '../core/ui/ClubBadge';
import { useLoaded } from '../core/useLoaded';
import { isSecureLink } from '../domain/links';
import type { Match } from '../domain/match';
import { teamLabel } from '../domain/teamLabel';
import { toggled } from './toggled';

const NOT_LOADED =
  'The clubs of this league are not loaded yet. Try again later, or use the whole league.';

interface Club {
  id: number;
  name: string;
  crest: string | null;
}

/** Every club that plays in these matches, once, by name. */
const clubsIn = (matches: readonly Match[]): Club[] => {
  const clubs = new Map<number, Club>();
  for (const team of matches.flatMap(({ homeTeam, awayTeam }) => [homeTeam, awayTeam])) {
    const id = Number(team.id);
    if (Number.isNaN(id) || clubs.has(id)) continue;
    const crest = isSecureLink(team.crest) ? team.crest : null;
    clubs.set(id, { id, name: teamLabel(team), crest });
  }
  return [...clubs.values()].sort((a, b) => a.name.localeCompare(b.name));
};

interface Props {
  matchesRepo: Pick<Services['matches'], 'fetchFixtures'>;
  leagueId: number;
  picked: readonly number[];
  onChange(clubIds: number[]): void;
}

/** Chooses clubs of one league. */
export function MyTeamPicker({ matchesRepo, leagueId, picked, onChange }: Props) {
  const { value: clubs = [], isLoading } = useLoaded(
    async () => clubsIn((await matchesRepo.fetchFixtures(leagueId)).matches),
    [matchesRepo, leagueId],
  );

  if (isLoading) return <p class="muted">Loading clubs…</p>;
  if (!clubs.length) {
    return (
      <p class="error-text" role="alert">
        {NOT_LOADED}
      </p>
    );
  }
  return (
    <fieldset class="team-chips" aria-label="Pick your team">
      {clubs.map(({ id, name, crest }) => (
        <button
          key={id}
          type="button"
          class="chip-btn"
          aria-pressed={picked.includes(id)}
          onClick={() => onChange(toggled(picked, id))}
        >
          {crest && (
            <span aria-hidden="true">
              <ClubBadge src={crest} id={id} name={name} size={18} />
            </span>
          )}
          <span dir="auto">{name}</span>
        </button>
      ))}
    </fieldset>
  );
}
