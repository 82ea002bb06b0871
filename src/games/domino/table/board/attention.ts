import { placeOf, type SeatPlace } from '../../seatPlaces';
import { DominoAudio } from '../sound/audio';
import type { TableDesk } from '../tableState';
import { DominoI18n } from '../texts/i18n';
import { turnSeat } from './turns';

const TURN_SOUND_SECONDS = 0.35;

/** Where the lamp hangs, by who is to play; in hundredths of the table's width and height. */
const LAMP: Readonly<Record<SeatPlace, readonly [x: number, y: number]>> = {
  bottom: [0, 24],
  left: [-26, -10],
  top: [0, -22],
  right: [26, -10],
};

/** After each update: the lamp leans over whoever is to play, and the player hears their turn begin. */
export const showTurn = (desk: TableDesk): void => {
  const { room, mySeat, viewSeat, lastTurnSeat, firstUpdate } = desk.state;
  const turn = turnSeat(desk);
  const place = turn === null ? null : placeOf(room!, turn, viewSeat);
  const [x, y] = place ? LAMP[place] : [0, 0];
  const { style } = desk.nodes.table!.parentElement!;
  style.setProperty('--lx', `${DominoI18n.rtl ? -x : x}cqw`);
  style.setProperty('--ly', `${y}cqh`);
  if (place === 'bottom' && mySeat >= 0 && lastTurnSeat !== mySeat && !firstUpdate) {
    DominoAudio.play('turn', TURN_SOUND_SECONDS);
  }
};

/** The lamp goes back to the middle when the table ends. A touch or a key shows that somebody is there again. */
export const keepAttention = (desk: TableDesk): void => {
  const table = desk.nodes.table!;
  const { style } = table.parentElement!;
  desk.onEnd(() => {
    style.removeProperty('--lx');
    style.removeProperty('--ly');
  });
  const comeBack = (): void => {
    const { room, mySeat } = desk.state;
    if (room?.seats[mySeat]?.away) void desk.sendCommand({ type: 'ready', ready: true });
  };
  table.addEventListener('pointerdown', comeBack);
  document.addEventListener('keydown', comeBack);
  desk.onEnd(() => document.removeEventListener('keydown', comeBack));
};
