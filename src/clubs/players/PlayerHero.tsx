import type { ComponentChildren } from 'preact';
import { fitWords } from '../../card/parts/teamName';
import { ClubBadge } from '../../core/ui/ClubBadge';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { TeamRecord } from '../../domain/clubs/footballRecords';
import { ageOf, type SquadPlayer } from '../../domain/clubs/squads';
import { shortName } from '../../domain/match/shortName';
import { TeamLink } from '../../football/TeamLink';
import { NightHead } from '../NightHead';
import { isPresent } from '../squad/fantasyStats';
import styles from './PlayerHero.module.css';

interface Props {
  player: SquadPlayer;
  /** Undefined while it is not known which picture everybody sees. */
  face: string | null | undefined;
  club: TeamRecord | null;
  national: TeamRecord | null;
  back: ComponentChildren;
  /** What the person can do about the player, such as follow. */
  children?: ComponentChildren;
}

function Team({ team, mark = '' }: { team: TeamRecord; mark?: string }) {
  const name = shortName(team.name, team.short);
  return (
    <TeamLink id={team.id}>
      <ClubBadge src={team.crest} id={team.id} name={name} mute size={22} />
      {mark + name}
    </TeamLink>
  );
}

/** A collector's card as wide as the screen: the face in front of the shirt number, in the club's light. */
export function PlayerHero({ player, face, club, national, back, children }: Props) {
  const { name, shirtNumber, position, nationality, dateOfBirth } = player;
  const age = ageOf(dateOfBirth);
  const chips = [position, age === null ? null : `${age} yrs`, nationality].filter(Boolean);
  const sky = (
    <div class={styles.sky}>
      {isPresent(shirtNumber) && (
        <span class={styles.number} role="img" aria-label={`Shirt number ${shirtNumber}`}>
          {shirtNumber}
        </span>
      )}
      {face !== undefined && (
        <span class={styles.face} aria-hidden="true" data-face>
          <PlayerPhoto src={face} name={name} size={132} />
        </span>
      )}
    </div>
  );
  return (
    <NightHead sky={sky}>
      {back}
      <div class={styles.words}>
        <h1 style={fitWords(name)}>{name}</h1>
        <ul class={styles.chips}>
          {chips.map(chip => (
            <li key={chip} class="pill">
              {chip}
            </li>
          ))}
        </ul>
        <p class={styles.teams}>
          {club && <Team team={club} />}
          {national && <Team team={national} mark="🌍 " />}
        </p>
        {children}
      </div>
    </NightHead>
  );
}
