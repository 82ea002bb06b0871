/*
 * Passes a finished round or game to DominoMeta and shows the achievements it returns as toasts.
 * showEnd calls recordRound or recordGame once per ending; nothing here guards against a second
 * call. Both do nothing unless the player has a seat and isn't away.
 */
import { mySideOf } from '../../../seatPlaces';
import { DominoMeta } from '../../../stats';
import type { TableDesk } from '../../tableState';
import { type TextName, t } from '../../texts/i18n';

/** What the device remembers of a round or game, and the news of any achievement it earned. */

const TOAST_MS = 3_400;
/**
 * Three achievements appear after 0, 900 and 1,800 ms.
 */
const BETWEEN_TOASTS_MS = 900;

const announce = (desk: TableDesk, text: string): void =>
  desk.toast(text, { isAchievement: true, ms: TOAST_MS });

const announceAchievements = (desk: TableDesk, ids: readonly string[]): void => {
  for (const [place, id] of ids.entries()) {
    const name = t(`ach_${id}` as TextName);
    desk.later(BETWEEN_TOASTS_MS * place, () => announce(desk, `🏆 ${t('ach_new', { name })}`));
  }
};

/** What a bot played for somebody who was away doesn't count. */
const isPlaying = ({ state: { room, mySeat } }: TableDesk): boolean =>
  room!.seats[mySeat]?.away === false;

/**
 * Goes by viewSeat, so it also answers for a player whose seat a bot has taken.
 */
export const isMySide = ({ state: { room, viewSeat } }: TableDesk, side: number | null): boolean =>
  side === mySideOf(room!, viewSeat);

export const recordRound = (desk: TableDesk): void => {
  if (!isPlaying(desk)) return;
  const { tie, type, side } = desk.state.room!.round!.result!;
  const mine = !tie && isMySide(desk, side);
  announceAchievements(desk, DominoMeta.onRound({ mine, tie, type }));
};

export const recordGame = (desk: TableDesk, mine: boolean): void => {
  if (!isPlaying(desk)) return;
  const { daily: day } = desk.ctx;
  const earned = DominoMeta.onGame({ mine, insane: desk.state.room!.cfg.botLevel === 'insane' });
  // A day of 0 means no daily game.
  if (day) {
    earned.push(...DominoMeta.onDaily({ mine, day }));
    announce(desk, t(mine ? 'daily_win' : 'daily_loss'));
  }
  announceAchievements(desk, earned);
};
