/*
 * Draws one player as a card that leans with the pointer and calls onPick when the name is
 * pressed. The leaning bypasses rendering: lean and straighten write custom properties straight
 * onto the article, so pointer moves cause no new render. The figures in st and fpl are only
 * passed through to SeasonStrip.
 */
import type { TargetedPointerEvent } from 'preact';
import { FoilLayers } from '../../card/effects/FoilLayers';
import { OptionalPicture } from '../../core/ui/OptionalPicture';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import type { FplStats } from '../../domain/clubs/footballRecords';
import type { SeasonSum } from '../../domain/clubs/seasonSum';
import { ageOf, positionGroup, type SquadPlayer } from '../../domain/clubs/squads';
import night from '../../football/night.module.css';
import { isPresent } from './fantasyStats';
import { POSITION_BADGES } from './positions';
import { SeasonStrip } from './SeasonStrip';
import styles from './SquadCard.module.css';
import { tiltVars } from './tiltVars';

/** Opens a player; `face` is the element that shows them. */
export type OnPick = (player: SquadPlayer, face: HTMLElement | null) => void;

interface Props {
  player: SquadPlayer;
  /** Its place in the list: cards come in one after the other. */
  index: number;
  onPick: OnPick;
  st?: SeasonSum;
  fpl?: FplStats;
  crest?: string;
}

/**
 * When tiltVars gives nothing, the loop has no entries and the card keeps the lean it had.
 */
const lean = (event: TargetedPointerEvent<HTMLElement>): void => {
  for (const [name, value] of Object.entries(tiltVars(event) ?? {})) {
    event.currentTarget.style.setProperty(name, value);
  }
};

/**
 * Sets back only the two angles; any other property that lean has written keeps its last value.
 */
const straighten = ({ currentTarget }: TargetedPointerEvent<HTMLElement>): void => {
  currentTarget.style.setProperty('--rx', '0deg');
  currentTarget.style.setProperty('--ry', '0deg');
};

/** A player of the squad, on glass in the club's colour. */
export function SquadCard({ player, index, onPick, st, fpl, crest }: Props) {
  const { name, photo, shirtNumber, nationality, position, dateOfBirth } = player;
  const group = positionGroup(position);
  const age = ageOf(dateOfBirth);
  // England and 24 give "England · 24 yrs"; with an unknown age only "England" is left, without a
  // dot. The test is for null, so that no "null yrs" can appear.
  const about = [nationality, age === null ? null : `${age} yrs`].filter(Boolean).join(' · ');
  // The index stops at 8, so the card with index 20 gets the same value as the one with index 8
  // and long lists do not stretch the sequence. The face is beside the name's button and not
  // inside it, so the click goes up to the article and searches down from there.
  return (
    <article
      class={`${night.night} ${styles.card}`}
      data-position={group}
      style={{ '--index': Math.min(index, 8) }}
      onPointerMove={lean}
      onPointerLeave={straighten}
    >
      <FoilLayers />
      <OptionalPicture class={styles.crest} src={crest} />
      {isPresent(shirtNumber) && <span class={styles.number}>{shirtNumber}</span>}
      <span class={styles.position}>{POSITION_BADGES[group]}</span>
      <span class={styles.face} aria-hidden="true">
        <PlayerPhoto src={photo} name={name} size={104} />
      </span>
      <h4>
        <button
          type="button"
          onClick={({ currentTarget }) =>
            onPick(player, currentTarget.closest('article')!.querySelector(`.${styles.face}`))
          }
        >
          {name}
        </button>
      </h4>
      <p>{about}</p>
      <SeasonStrip st={st} fpl={fpl} />
    </article>
  );
}
