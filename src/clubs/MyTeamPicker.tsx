import { useEffect, useState } from 'preact/hooks';
import type { Services } from '../core/services';
import { ClubBadge } from '../core/ui/ClubBadge';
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
    const id = Number(team?.id || Number.NaN);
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
  const [answer, setAnswer] = useState<{ leagueId: number; clubs: Club[] }>();
  useEffect(() => {
    let isCurrent = true;
    matchesRepo
      .fetchFixtures(leagueId)
      .then(({ matches }) => clubsIn(matches))
      .catch(() => [])
      .then(clubs => isCurrent && setAnswer({ leagueId, clubs }));
    return () => {
      isCurrent = false;
    };
  }, [matchesRepo, leagueId]);

  if (answer?.leagueId !== leagueId) return <p class="muted">Loading clubs…</p>;
  if (!answer.clubs.length) {
    return (
      <p class="error-text" role="alert">
        {NOT_LOADED}
      </p>
    );
  }
  return (
    <fieldset class="team-chips" aria-label="Pick your team">
      {answer.clubs.map(({ id, name, crest }) => (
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
