/*
 * Offers the clubs of one league as toggle buttons. There is no separate list of clubs: they are
 * gathered from the league's fixtures, so a league without matches has none to offer. The picked
 * ids belong to the caller, and a click passes back a whole new list.
 */
import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import { ClubBadge } from '../core/ui/ClubBadge';
import { Failure } from '../core/ui/Failure';
import { isSecureLink } from '../domain/base/links';
import { toggled } from '../domain/base/toggled';
import type { Match } from '../domain/match/match';
import { teamShortName } from '../domain/match/teamShortName';
import { teamsIn } from '../domain/match/teamsIn';

const NOT_LOADED =
  'The clubs of this league are not loaded yet. Try again later, or use the whole league.';

/**
 * A club in the form the buttons need: a numeric id, and a crest that is null unless its link
 * passes isSecureLink, in which case no badge is drawn.
 */
interface Club {
  id: number;
  name: string;
  crest: string | null;
}

/** By name. A club whose id isn't a number can't be stored as a choice. */
const clubsIn = (matches: readonly Match[]): Club[] =>
  teamsIn(matches)
    .map(team => ({
      id: Number(team.id),
      name: teamShortName(team),
      crest: isSecureLink(team.crest) ? team.crest : null,
    }))
    .filter(({ id }) => !Number.isNaN(id))
    .sort((a, b) => a.name.localeCompare(b.name));

interface Props {
  matchesRepo: Pick<Services['matches'], 'fetchFixtures'>;
  leagueId: number;
  picked: readonly number[];
  onChange(clubIds: number[]): void;
}

export function MyTeamPicker({ matchesRepo, leagueId, picked, onChange }: Props) {
  // Loads again when the league or the source changes. The default covers a load that gave no
  // value, so the code below can count on an array.
  const { value: clubs = [], isLoading } = useLoaded(
    async () => clubsIn((await matchesRepo.fetchFixtures(leagueId)).matches),
    [matchesRepo, leagueId],
  );

  if (isLoading) return <p class="muted">Loading clubs…</p>;
  // A league without clubs and a load without a value end in the same message; loading is ruled
  // out first, or the message would flash up at the start.
  if (!clubs.length) {
    return <Failure text={NOT_LOADED} />;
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
