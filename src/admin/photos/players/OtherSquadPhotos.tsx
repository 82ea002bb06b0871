/*
 * Offers the pictures that other squad entries hold for the same player, but only after somebody
 * asks for them. A press on the button turns the loading of all squads on; the loaded teams are
 * then matched against the player by name key and national flag, and the links left over become a
 * grid. Nothing is stored here: a press on a picture hands its link to `onUse`, and the caller
 * does the writing.
 */
import { useState } from 'preact/hooks';
import { useLoaded } from '../../../core/page/useLoaded';
import { ActionButton } from '../../../core/ui/ActionButton';
import { isSameId } from '../../../domain/base/idRules';
import { isSecureLink } from '../../../domain/base/links';
import { nameKey } from '../../../domain/base/nameKey';
import type { TeamRecord } from '../../../domain/clubs/footballRecords';
import pictures from '../pictures.module.css';
import type { DeskPlayer } from './deskPlayer';
import type { DeskServices } from './settleReports';

const MOST = 6;

/** The same player's pictures in other squads. Club and country are kept apart. */
const otherSquadPhotos = (
  player: DeskPlayer,
  teams: Readonly<Record<string, TeamRecord>>,
): { url: string; team: string }[] => {
  const key = nameKey(player.name);
  // Starts with the picture already on show, so the same link in another squad is not offered as
  // an alternative. A link that two squads share is listed once, under the team that comes first.
  const seen = new Set<unknown>([player.photo]);
  const found: { url: string; team: string }[] = [];
  for (const [teamId, team] of Object.entries(teams)) {
    for (const { id, name, national, photo, photoLinked } of team.squad) {
      // The id alone would shut out too much: with id 7 in team A, the entry 7 in team A is
      // skipped, while the entry 7 in team B is just what is looked for.
      const isHimself = isSameId(id, player.id) && teamId === player.teamId;
      if (isHimself || photoLinked || national !== player.national || nameKey(name) !== key) {
        continue;
      }
      if (!isSecureLink(photo) || seen.has(photo)) continue;
      seen.add(photo);
      found.push({ url: photo, team: team.name || teamId });
    }
  }
  return found.slice(0, MOST);
};

interface Props {
  player: DeskPlayer;
  services: Pick<DeskServices, 'matches'>;
  onUse(link: string): Promise<unknown>;
}

/** Players who have moved, or are on loan, often have a better picture elsewhere. */
export function OtherSquadPhotos({ player, services, onUse }: Props) {
  const [isWanted, want] = useState(false);
  // Until the button is pressed, `false` is passed in place of the loader.
  const { value: teams, error } = useLoaded(isWanted && services.matches.fetchAllTeams, []);
  if (!isWanted) {
    return (
      <button type="button" class="btn" onClick={() => want(true)}>
        Find his other photos
      </button>
    );
  }
  // Stands for both waiting and failure; `error` decides which of the two is said.
  if (!teams) {
    return (
      <p role="status" class={error ? 'error-text' : 'muted'}>
        {error ? 'Could not search the squads.' : 'Looking in every squad…'}
      </p>
    );
  }
  const found = otherSquadPhotos(player, teams);
  if (!found.length) return <p role="status">He has no other photo in any squad.</p>;
  return (
    <ul class={pictures.grid} aria-label={`Other photos of ${player.name}`}>
      {found.map(({ url, team }) => (
        <li key={url}>
          <img loading="lazy" referrerPolicy="no-referrer" src={url} alt="" />
          <span class="small">From {team}. Check the shirt.</span>
          <ActionButton
            class="btn small"
            aria-label={`Use this photo from ${team}`}
            onAct={() => onUse(url)}
          >
            Use this
          </ActionButton>
        </li>
      ))}
    </ul>
  );
}
