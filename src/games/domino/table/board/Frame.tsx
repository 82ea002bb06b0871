/*
 * Lays out what surrounds the board: a header with the score, the plate seated at the top and the
 * tools, then the plates at the left and right. A plate is prepared for each seat, and its place
 * as seen from viewSeat decides where it is drawn; one at the bottom is not drawn here. A tool
 * carries only the name of its act in data-act and has no click handler of its own.
 */
import { placeOf } from '../../seatPlaces';
import { Icon, type IconName } from '../Icon';
import { DominoAudio } from '../sound/audio';
import type { TableDesk } from '../tableState';
import { type TextName, t } from '../texts/i18n';
import { isCovered } from './covered';
import { ScorePlaque } from './ScorePlaque';
import { SeatPlate } from './SeatPlate';

interface ToolProps {
  act: string;
  label: TextName;
  icon: IconName;
  /**
   * Left out, the button has no aria-pressed and is a plain button; true or false makes it a
   * toggle.
   */
  isPressed?: boolean;
  look?: string;
}

/** A small button of the table. What it does is in `tableActs`. */
export function Tool({ act, label, icon, isPressed, look = 'dm-tool' }: ToolProps) {
  return (
    <button
      type="button"
      class={look}
      data-act={act}
      aria-label={t(label)}
      aria-pressed={isPressed}
    >
      <span>
        <Icon name={icon} />
      </span>
    </button>
  );
}

/** Around the board: the score, the tools and the other players. */
export function Frame({ desk }: { desk: TableDesk }) {
  const { room, mySeat, viewSeat, panel } = desk.state;
  // The plaque and the plates read room.round without a check, so nothing is drawn before there is
  // a round.
  if (!room?.round) return null;
  const plates = room.seats.map((_, seat) => {
    const place = placeOf(room, seat, viewSeat);
    return { place, plate: <SeatPlate key={seat} desk={desk} seat={seat} place={place} /> };
  });
  const isOff = isCovered(desk);
  // Pressed means that sound is on, to agree with the label 'sound'; the icon shows the same
  // state.
  const isLoud = !DominoAudio.muted;
  return (
    <>
      <header class="dm-bar" inert={isOff}>
        <ScorePlaque desk={desk} />
        {plates.filter(({ place }) => place === 'top').map(({ plate }) => plate)}
        <nav class="dm-tools">
          {mySeat >= 0 && (
            <Tool act="tracker" label="tracker" icon="grid" isPressed={panel === 'tracker'} />
          )}
          <Tool act="mute" label="sound" icon={isLoud ? 'sound' : 'muted'} isPressed={isLoud} />
          <Tool act="settings" label="settings" icon="gear" />
          <Tool act="fullscreen" label="fullscreen" icon="full" look="dm-tool full" />
          <Tool act="leave" label="leave" icon="exit" />
        </nav>
      </header>
      {plates
        .filter(({ place }) => place === 'left' || place === 'right')
        .map(({ plate }) => plate)}
    </>
  );
}
