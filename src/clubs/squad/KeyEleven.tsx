/*
 * Draws the chosen line-up as rows of buttons on an upright pitch, forwards first and the
 * goalkeeper last. KeyEleven goes through ROWS and takes each row's players from the lines it is
 * given; it chooses nobody itself. A click on a PitchPlayer hands the player and the photo element
 * inside the button to onPick.
 */
import { lettersOf } from '../../card/parts/teamName';
import { PlayerPhoto } from '../../core/ui/PlayerPhoto';
import { lastWord } from '../../domain/base/lastWord';
import type { bestEleven, SquadPlayer } from '../../domain/clubs/squads';
import night from '../../football/night.module.css';
import { PitchVertical } from '../../match/replay/pitch/PitchVertical';
import { isPresent } from './fantasyStats';
import styles from './KeyEleven.module.css';
import type { OnPick } from './SquadCard';

/**
 * Taken from what bestEleven returns, so a line renamed there becomes a type error at lines[row]
 * here.
 */
type Lines = ReturnType<typeof bestEleven<SquadPlayer>>['lines'];

/** From far away to the front. */
const ROWS = ['FWD', 'MID', 'DEF', 'GK'] as const;

function PitchPlayer({ player, onPick }: { player: SquadPlayer; onPick: OnPick }) {
  const { name, photo, shirtNumber } = player;
  // An empty result becomes '?', so the button keeps a visible text and lettersOf is not given an
  // empty string.
  const called = lastWord(name) || '?';
  return (
    <button
      type="button"
      class={styles.player}
      onClick={({ currentTarget }) => onPick(player, currentTarget.querySelector('.player-photo'))}
    >
      <PlayerPhoto src={photo} name={name} size={58} />
      {isPresent(shirtNumber) && <i>{shirtNumber}</i>}
      {/* Long names get smaller letters. */}
      <b style={{ '--letters': lettersOf(called) }}>{called}</b>
    </button>
  );
}

/** The eleven who count most, on a pitch that lies in front of you. */
export function KeyEleven({ lines, onPick }: { lines: Lines; onPick: OnPick }) {
  return (
    <div class={`${night.night} ${styles.pitch}`}>
      <div class={styles.grass}>
        <PitchVertical />
      </div>
      {ROWS.map(row => (
        <div key={row} class={styles.row}>
          {lines[row].map(player => (
            <PitchPlayer key={player.id} player={player} onPick={onPick} />
          ))}
        </div>
      ))}
    </div>
  );
}
